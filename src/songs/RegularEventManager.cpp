#include "songs/RegularEventManager.h"
#include "core/GameClock.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include <algorithm>

// An event that repeats, as it is this time.
static EventDataMaster PresentRound(const EventDataMaster& event) {
    auto start = DateTime::Parse(event.startTime), end = DateTime::Parse(event.endTime);
    if (event.repeatDays < 1 || !start || !end) return event;
    std::int64_t length = event.repeatDays * DateTime::DAY, round = (GameClock::GetNow().ticks - start->ticks) / length;
    if (round < 1) return event;
    EventDataMaster present = event;
    present.eventId += Join("-", round + 1);
    present.startTime = DateTime{start->ticks + round * length}.Format(event.TIME_FORM);
    present.endTime = DateTime{end->ticks + round * length}.Format(event.TIME_FORM);
    return present;
}

std::vector<EventDataMaster> RegularEventManager::GetActiveEvents() const {
    std::vector<EventDataMaster> active;
    if (GameConfig::EVENT_SYSTEM_ENABLE == 0) return active;
    for (auto& event : events)
        if (EventDataMaster present = PresentRound(event); GameClock::IsWithin(present.startTime, present.endTime))
            active.push_back(std::move(present));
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
