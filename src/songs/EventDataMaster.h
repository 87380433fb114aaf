#pragma once
#include "core/GameMode.h"
#include "engine/Fields.h"

// A week of the catalogue as a part of an event.
struct EventWeekData {
    std::string weekId, weekName;
    DifficultMode gameDifficultMode = DifficultMode::normal; // at which it is played
    std::vector<std::string> rewards;                        // for clearing it: paths of records
    void Describe(Fields& fields) { fields(FIELD(weekId))(FIELD(weekName))(FIELD(gameDifficultMode))(FIELD(rewards)); }
};

enum class RegularEventType : int { REGULAR };

// An event: weeks that are played one after another, for a limited time.
struct EventDataMaster {
    static constexpr char TIME_FORM[] = "MM/dd/yyyy hh:mm:sstt";

    std::string eventId, eventName, eventDescription;
    RegularEventType eventType = RegularEventType::REGULAR;
    std::vector<EventWeekData> eventWeeksData;
    std::string startTime, endTime; // as "12/31/2026 09:00:00PM"; empty: open on that side
    int repeatDays = 0;             // after which it begins anew, with an id of its own and nothing won in it yet; 0: never

    void Describe(Fields& fields) {
        fields(FIELD(eventId))(FIELD(eventName))(FIELD(eventDescription))(FIELD(eventType))(FIELD(eventWeeksData));
        fields(FIELD(startTime))(FIELD(endTime))(FIELD(repeatDays));
    }
};
