#pragma once
#include <optional>
#include <span>

// How long after the nearest of the notes a time lies, below 0 before it. All in seconds, and the notes in order.
double PastNearest(std::span<const double> notes, double time);

// By how much the touches of somebody who plays along come late, whichever notes he leaves out and whatever he touches besides.
// None while too few of them agree.
std::optional<double> FindDelay(std::span<const double> notes, std::span<const double> touches);
