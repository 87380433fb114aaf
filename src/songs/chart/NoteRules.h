#pragma once
#include "songs/chart/BoxBaseData.h"
#include <vector>

class TempoMap;

// What the easier difficulties and the battle's effects make of a chart's notes, which are in order of their start.

// Thumbs can't strike three notes at nearly one time: of each such crowd two stay, by chance.
void CombineNotes(std::vector<BoxBaseData>& notes, bool isPlayerSide, const TempoMap& tempo);

// Of notes that are struck together one shows the effect; all do where they aren't grouped.
void SetupNoteMainOrSub(std::vector<BoxBaseData>& notes, bool isGrouped);

// A side's turn ends where it is silent for long.
void SetupTurnInfo(std::vector<BoxBaseData>& notes);

// Of notes that overlap on their lane at this speed, the earlier is drawn on top.
void CalculateOffsetSortingOrderForEachNote(std::vector<BoxBaseData>& notes, float speed);

float CalculateAvarageTimeBetweenTwoNote(const std::vector<BoxBaseData>& notes); // seconds; 0 where no two follow each other
