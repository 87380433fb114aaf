/*
 * Works out which events are open now and which are over. A repeating event is one entry of the
 * catalogue, from which PresentRound and RoundOf make a copy with the id and times of a round.
 * Lookups by id or type search a fresh list from GetActiveEvents, so they follow the clock, while
 * currentEvent stays the copy that was chosen last.
 */
#include "songs/RegularEventManager.h"
#include "core/GameClock.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include <algorithm>

// The number of the present round of an event that repeats. Round 0 has the times and the id of the catalogue.
static std::int64_t PresentRound(const EventDataMaster& event) {
    auto start = DateTime::Parse(event.startTime);
    if (event.repeatDays < 1 || !start || event.endTime.empty()) return 0;
    // Counts whole repeat periods since the start: with repeatDays 7, 16 days after it give 16 /
    // 7, so round 2. Before the start the result is held at 0.
    return std::max<std::int64_t>(0, (GameClock::GetNow().ticks - start->ticks) / (event.repeatDays * DateTime::DAY));
}

static EventDataMaster RoundOf(const EventDataMaster& event, std::int64_t round) {
    if (round == 0) return event;
    EventDataMaster made = event;
    // Round 2 gets "-3" after its id, and with repeatDays 7 both its times move by 14 days.
    made.eventId += Join("-", round + 1);
    for (std::string* time : {&made.startTime, &made.endTime})
        if (auto first = DateTime::Parse(*time))
            *time = DateTime{first->ticks + round * event.repeatDays * DateTime::DAY}.Format(event.TIME_FORM);
    return made;
}

std::vector<EventDataMaster> RegularEventManager::GetActiveEvents() const {
    std::vector<EventDataMaster> active;
    if (GameConfig::EVENT_SYSTEM_ENABLE < 1) return active;
    for (auto& event : events)
        if (EventDataMaster present = RoundOf(event, PresentRound(event));
            GameClock::IsWithin(present.startTime, present.endTime))
            active.push_back(std::move(present));
    return active;
}

std::vector<EventDataMaster> RegularEventManager::GetPastRounds() const {
    std::vector<EventDataMaster> past;
    for (auto& event : events) {
        bool isOver = event.repeatDays < 1 && !GameClock::IsWithin("", event.endTime);
        // A present round 3 gives the past rounds 0, 1 and 2; an event that doesn't repeat counts
        // once, after its end.
        std::int64_t count = isOver ? 1 : PresentRound(event);
        for (std::int64_t round = 0; round < count; round++) past.push_back(RoundOf(event, round));
    }
    return past;
}

static std::optional<EventDataMaster> First(const std::vector<EventDataMaster>& events, auto field, const auto& value) {
    auto found = std::ranges::find(events, value, field);
    // Returns a copy, because the callers pass a temporary list that is gone after the call.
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

void RegularEventManager::SelectCurrentEvent(const std::string& event) { currentEvent = GetActiveEventById(event); }

std::string RegularEventManager::GetEventTypeKey(RegularEventType type) { return Join("event_", NameOf(type)); }
