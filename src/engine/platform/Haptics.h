#pragma once
#include <functional>

// Short vibrations, on devices that can give them.
namespace Haptics {
inline bool isOn = true;                                         // the player wants vibrations
inline std::function<void()> lightImpact, mediumImpact, failure; // functions of the device; null: the device can't do this

inline void LightImpact() {
    if (isOn && lightImpact) lightImpact();
}
inline void MediumImpact() {
    if (isOn && mediumImpact) mediumImpact();
}
inline void Failure() { // a longer pattern, when something is lost
    if (isOn && failure) failure();
}
} // namespace Haptics
