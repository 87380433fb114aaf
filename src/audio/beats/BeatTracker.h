#pragma once
#include <vector>

struct Recording;

// Finds the beats of a whole song by listening to it, also where the tempo changes: between 90 and 180 of them a minute. Takes
// about a second. Gives their times in seconds.
std::vector<float> FindBeats(const Recording& song);
