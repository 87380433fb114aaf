#pragma once
#include <optional>
#include <span>

// Seconds from the nearest note to `time`; below 0 if `time` comes before that note. The notes must be in order.
double PastNearest(std::span<const double> notes, double time);

// By how many seconds somebody's touches come late when they play along with the notes. Missed notes and extra touches do no
// harm. Empty while too few touches agree.
std::optional<double> FindDelay(std::span<const double> notes, std::span<const double> touches);
