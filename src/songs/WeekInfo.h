#pragma once
#include "engine/Fields.h"

struct Sprite;

// A week of the story as the menus show it.
struct WeekInfo {
    int week = 0; // its number; the story goes from 0 upwards
    std::string weekId, weekName, modId, modName;
    Asset<Sprite> iconOP; // of the opponent

    // For rows of the list of mods, which have copies of their own.
    bool canExpand = true, isExpand = false; // the other weeks of its mod can be unfolded below it, and are
    bool isMainWeek = false;                 // stands for the whole mod
};

// Where a week leads, by the ids of weeks.
struct WeekRelationship {
    std::string weekId;
    std::vector<std::string> nextWeeksId, previousWeeksId; // on the map; the next ones in the order of the story
    std::vector<std::string> nextWeeksIdCanUnlock;         // are opened by clearing it

    void Describe(Fields& fields) {
        fields(FIELD(weekId))(FIELD(nextWeeksId))(FIELD(previousWeeksId))(FIELD(nextWeeksIdCanUnlock));
    }
};
