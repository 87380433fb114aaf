#pragma once
#include "engine/Fields.h"

struct Sprite;

// A week of the story as the menus show it.
struct WeekInfo {
    int week = 0; // number of the week, from 0
    std::string weekId, weekName, modId, modName;
    Asset<Sprite> iconOP; // picture of the opponent

    // Used only by the list of mods, whose rows are copies of this record.
    bool canExpand = true;   // the row can unfold the other weeks of its mod
    bool isExpand = false;   // the other weeks are unfolded
    bool isMainWeek = false; // the row stands for a whole mod
};

// Where a week leads. All weeks are given by their ids.
struct WeekRelationship {
    std::string weekId;
    std::vector<std::string> nextWeeksId, previousWeeksId; // neighbours in the story, for the map of weeks
    std::vector<std::string> nextWeeksIdCanUnlock;         // weeks that are unlocked by clearing this one

    void Describe(Fields& fields) {
        fields(FIELD(weekId))(FIELD(nextWeeksId))(FIELD(previousWeeksId))(FIELD(nextWeeksIdCanUnlock));
    }
};
