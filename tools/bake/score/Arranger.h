#pragma once
#include "bake/score/ScoreText.h"

namespace score {

// Calculates the time of all notes in the patterns and sections of a score. Throws ScoreError.
Music Arrange(const ScoreText& text);

} // namespace score
