#pragma once
#include <functional>

// Short knocks that the player feels, where the device can give them.
namespace Haptics {
inline bool isOn = true;                                         // the player's own choice
inline std::function<void()> lightImpact, mediumImpact, failure; // of the device; none: it has no such thing

inline void LightImpact() {
    if (isOn && lightImpact) lightImpact();
}
inline void MediumImpact() {
    if (isOn && mediumImpact) mediumImpact();
}
inline void Failure() { // several, for something that is lost
    if (isOn && failure) failure();
}
} // namespace Haptics
