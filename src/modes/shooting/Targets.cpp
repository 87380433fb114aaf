#include "modes/shooting/Targets.h"
#include <cstdlib>

void LeaveOutOfReach(std::vector<BoxBaseData>& notes, const std::function<bool(const BoxBaseData&)>& isTarget) {
    constexpr float START = 0.12f, PER_LANE = 0.05f; // seconds that the sight needs to set out, and for each lane on its way
    const BoxBaseData* last = nullptr;
    for (BoxBaseData& note : notes) {
        if (!isTarget(note)) continue;
        int way = last ? std::abs(note.Lane() - last->Lane()) : 0;
        note.isSkip = way > 0 && note.start_time < last->EndTime() + START + PER_LANE * way;
        if (!note.isSkip) last = &note;
    }
}
