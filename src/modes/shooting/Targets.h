#pragma once
#include "songs/chart/BoxBaseData.h"
#include <functional>
#include <vector>

// Leaves out notes that the sight can't reach in time after the one before. `isTarget`: the note has to be hit.
void LeaveOutOfReach(std::vector<BoxBaseData>& notes, const std::function<bool(const BoxBaseData&)>& isTarget);
