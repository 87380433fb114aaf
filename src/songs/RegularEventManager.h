#pragma once
#include "songs/EventDataMaster.h"
#include <optional>

// Knows which events are open. Their weeks are played there alone, and stay out of all other lists meanwhile.
class RegularEventManager {
public:
    std::vector<EventDataMaster> events;         // all of the catalogue
    std::optional<EventDataMaster> currentEvent; // chosen by the player

    std::vector<EventDataMaster> GetActiveEvents() const; // open now
    std::vector<EventDataMaster> GetPastRounds() const;   // which another one has followed, or none will
    std::optional<EventDataMaster> GetActiveEventById(const std::string& event) const;
    std::optional<EventDataMaster> GetActiveEventByType(RegularEventType type) const; // the first one
    std::vector<std::string> GetActiveEventWeekIds() const;
    void SelectCurrentEvent(const std::string& event); // none when it isn't open

    static std::string GetEventTypeKey(RegularEventType type); // by which banners lead to it
};
