#pragma once
#include <vector>

struct Recording;

// Finds the beats of a whole song, 90 to 180 a minute, even if the tempo changes. Takes about a second. Gives seconds.
std::vector<float> FindBeats(const Recording& song);
