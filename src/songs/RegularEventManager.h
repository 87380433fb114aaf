#pragma once
#include "songs/EventDataMaster.h"
#include <optional>

// Knows which events are open. While an event is open, most other song lists leave out its weeks.
class RegularEventManager {
public:
    std::vector<EventDataMaster> events;         // all events of the catalogue, open or not
    std::optional<EventDataMaster> currentEvent; // the event that the player has chosen

    std::vector<EventDataMaster> GetActiveEvents() const;
    std::vector<EventDataMaster> GetPastRounds() const; // events that are over, with each past round of those that repeat
    std::optional<EventDataMaster> GetActiveEventById(const std::string& event) const;
    std::optional<EventDataMaster> GetActiveEventByType(RegularEventType type) const; // the first open event of this type
    std::vector<std::string> GetActiveEventWeekIds() const;
    void SelectCurrentEvent(const std::string& event); // by id; clears currentEvent if that event isn't open

    static std::string GetEventTypeKey(RegularEventType type); // name that banners use for the event screen
};
