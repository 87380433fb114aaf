#pragma once
#include "bake/score/ScoreText.h"

namespace score {

// Lays the patterns and sections of a score out in time. Throws ScoreError.
Music Arrange(const ScoreText& text);

} // namespace score
