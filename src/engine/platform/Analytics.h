#pragma once
#include <functional>
#include <string>

// What the makers of the game learn of its use, through a service of the phone.
namespace Analytics {
inline std::function<void(const std::string& event, int value)> service; // none: nobody is told

inline void LogDesignEvent(const std::string& event, int value = 0) {
    if (service) service(event, value);
}
} // namespace Analytics
