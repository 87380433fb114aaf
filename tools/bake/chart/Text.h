#pragma once
#include "bake/chart/Notes.h"

namespace chart {

// The text of a chart; see src/songs/chart/Chart.h. Changes of tempo need version 2 of the format, where they don't depend on
// notes.
std::string Write(const SungSong& song, const std::vector<Note>& notes);

} // namespace chart
