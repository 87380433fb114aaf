#pragma once
#include "core/GameMode.h"

// What is added to the name of a file that a song has for one difficulty.

constexpr const char* GetDifficultyText(DifficultMode difficulty) { // of charts and stage maps: hell has those of hard
    return difficulty == DifficultMode::easy ? "-easy" : difficulty == DifficultMode::normal ? "" : "-hard";
}
constexpr const char* GetDifficultySuffix(DifficultMode difficulty) { // of downloads
    return difficulty == DifficultMode::hell ? "-hell" : GetDifficultyText(difficulty);
}
