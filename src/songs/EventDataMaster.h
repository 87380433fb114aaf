#pragma once
#include "core/GameMode.h"
#include "engine/Fields.h"

// A week of the catalogue as a part of an event.
struct EventWeekData {
    std::string weekId, weekName;
    DifficultMode gameDifficultMode = DifficultMode::normal; // difficulty at which the event plays this week
    std::vector<std::string> rewards;                        // paths of the reward records that clearing the week gives
    void Describe(Fields& fields) { fields(FIELD(weekId))(FIELD(weekName))(FIELD(gameDifficultMode))(FIELD(rewards)); }
};

enum class RegularEventType : int { REGULAR };

// An event: weeks that are played one after another, for a limited time.
struct EventDataMaster {
    static constexpr char TIME_FORM[] = "MM/dd/yyyy hh:mm:sstt";

    std::string eventId, eventName, eventDescription;
    RegularEventType eventType = RegularEventType::REGULAR;
    std::vector<EventWeekData> eventWeeksData;
    std::string startTime, endTime; // as "12/31/2026 09:00:00PM"; empty: without a start, or without an end
    // Days from one round of the event to the next, which has its own id and progress; 0: the event doesn't repeat.
    int repeatDays = 0;

    void Describe(Fields& fields) {
        fields(FIELD(eventId))(FIELD(eventName))(FIELD(eventDescription))(FIELD(eventType))(FIELD(eventWeeksData));
        fields(FIELD(startTime))(FIELD(endTime))(FIELD(repeatDays));
    }
};
