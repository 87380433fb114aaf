#pragma once
#include "songs/chart/BoxBaseData.h"
#include <functional>
#include <vector>

// Two thumbs are on two lanes at once, a sight is on one, and needs time to get to the next. The notes that it can't reach after
// the ones before them never come. `isTarget`: it has to be hit.
void LeaveOutOfReach(std::vector<BoxBaseData>& notes, const std::function<bool(const BoxBaseData&)>& isTarget);
