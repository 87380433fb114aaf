#pragma once
#include "bake/chart/Notes.h"

namespace chart {

// The text that the game reads, see src/songs/chart/Chart.h. A song whose tempo changes needs version 2: there a tempo has its
// place whether somebody sings or not.
std::string Write(const SungSong& song, const std::vector<Note>& notes);

} // namespace chart
