#pragma once
#include "core/GameMode.h"

// Endings of file names that tell for which difficulty a file is meant.

constexpr const char* GetDifficultyText(DifficultMode difficulty) { // for charts and stage maps; hell shares the files of hard
    return difficulty == DifficultMode::easy ? "-easy" : difficulty == DifficultMode::normal ? "" : "-hard";
}
constexpr const char* GetDifficultySuffix(DifficultMode difficulty) { // for downloads
    return difficulty == DifficultMode::hell ? "-hell" : GetDifficultyText(difficulty);
}
