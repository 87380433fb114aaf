#include "songs/RegularEventManager.h"
#include "core/GameClock.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include <algorithm>

// A time that can't be read keeps the event closed.
static bool IsOpen(const EventDataMaster& event, DateTime now) {
    auto start = DateTime::Parse(event.startTime, event.TIME_FORM), end = DateTime::Parse(event.endTime, event.TIME_FORM);
    return (event.startTime.empty() || (start && *start <= now)) && (event.endTime.empty() || (end && *end > now));
}

std::vector<EventDataMaster> RegularEventManager::GetActiveEvents() const {
    std::vector<EventDataMaster> active;
    if (GameConfig::EVENT_SYSTEM_ENABLE != 0)
        std::ranges::copy_if(events, std::back_inserter(active),
                             [now = GameClock::GetNow()](auto& event) { return IsOpen(event, now); });
    return active;
}
static std::optional<EventDataMaster> First(const std::vector<EventDataMaster>& events, auto field, const auto& value) {
    auto found = std::ranges::find(events, value, field);
    return found == events.end() ? std::nullopt : std::optional(*found);
}
std::optional<EventDataMaster> RegularEventManager::GetActiveEventById(const std::string& event) const {
    return First(GetActiveEvents(), &EventDataMaster::eventId, event);
}
std::optional<EventDataMaster> RegularEventManager::GetActiveEventByType(RegularEventType type) const {
    return First(GetActiveEvents(), &EventDataMaster::eventType, type);
}
std::vector<std::string> RegularEventManager::GetActiveEventWeekIds() const {
    std::vector<std::string> ids;
    for (auto& event : GetActiveEvents())
        for (auto& week : event.eventWeeksData) ids.push_back(week.weekId);
    return ids;
}
void RegularEventManager::SelectCurrentEvent(const std::string& event) {
    if (auto found = GetActiveEventById(event)) currentEvent = found;
}

std::string RegularEventManager::GetEventTypeKey(RegularEventType type) { return Join("event_", NameOf(type)); }
