#pragma once
#include "engine/PerRun.h"
#include <functional>
#include <string>

// Usage data for the makers of the game, through a service of the phone. Names are parts with colons between them: area, action,
// detail. They never contain what players type, their names or their devices'.
namespace Analytics {
enum Progress : int { START, COMPLETE, FAIL };
enum Flow : int { SOURCE, SINK };
struct Resource {
    Flow flow;
    std::string currency;
    int amount;
    std::string itemType, itemId; // what the amount came from, or was spent on
};

// Functions of the phone's service; null: nothing is reported.
inline std::function<void(const std::string& event, int value)> service = PerRun(service);
inline std::function<void(Progress, const std::string& name, int score)> progressService = PerRun(progressService);
inline std::function<void(const Resource&)> resourceService = PerRun(resourceService);
inline std::function<void(const std::string& type, const std::string& unit)> adService = PerRun(adService);

void WriteToLog(); // logs everything instead of sending it to a service

inline void LogDesignEvent(const std::string& event, int value = 0) {
    if (service) service(event, value);
}
inline void LogProgression(Progress progress, const std::string& name, int score = 0) {
    if (progressService) progressService(progress, name, score);
}
inline void LogResource(const Resource& resource) {
    if (resourceService) resourceService(resource);
}
inline void LogAdShown(const std::string& type, const std::string& unit) {
    if (adService) adService(type, unit);
}
} // namespace Analytics
