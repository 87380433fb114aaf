#pragma once
#include "songs/chart/BoxBaseData.h"
#include <vector>

class TempoMap;

// Rules that adapt a chart's notes to easier difficulties and to the battle's effects. They expect notes ordered by start time.

// Thumbs can't strike three notes at almost the same time: of each such group, two notes chosen at random stay.
void CombineNotes(std::vector<BoxBaseData>& notes, bool isPlayerSide, const TempoMap& tempo);

// Sets isMainNote. If `isGrouped`, only one of several simultaneous notes shows the effect of a hit; else every note does.
void SetupNoteMainOrSub(std::vector<BoxBaseData>& notes, bool isGrouped);

// Sets turnIndex and isLastNoteOfTurn. A side's turn ends with a long pause.
void SetupTurnInfo(std::vector<BoxBaseData>& notes);

// Sets offsetSortingOrder: when notes of a lane overlap at this speed, the earlier note is drawn on top.
void CalculateOffsetSortingOrderForEachNote(std::vector<BoxBaseData>& notes, float speed);

float CalculateAvarageTimeBetweenTwoNote(const std::vector<BoxBaseData>& notes); // seconds; 0 if there are fewer than two notes
