#include "songs/chart/TempoMap.h"
#include "engine/data/Number.h"
#include <algorithm>

TempoMap::TempoMap(int bpm) : listBPMChanged{{0, bpm > 0 ? bpm : 120, 0}} {}

void TempoMap::Change(double time, int bpm) {
    const BPMInfo& last = listBPMChanged.back();
    time = std::max(time, last.startTime);
    if (bpm > 0 && bpm != last.bpm) listBPMChanged.push_back({time, bpm, StepAt(time)});
}

const TempoMap::BPMInfo& TempoMap::At(double time) const {
    auto next = std::ranges::upper_bound(listBPMChanged, time, {}, &BPMInfo::startTime);
    return next == listBPMChanged.begin() ? *next : *--next;
}

double TempoMap::StepAt(double time) const {
    const BPMInfo& now = At(time);
    return now.startStep + (time - now.startTime) * now.bpm / 15;
}

// At the exact time of a tempo change, the new tempo counts, even if the time was rounded down a little.
static constexpr double ROUNDING = 1e-6; // seconds

int TempoMap::BpmByTime(double time) const { return At(time + ROUNDING).bpm; }
int TempoMap::GetStepAtTime(double time) const { return ToInt(StepAt(time + ROUNDING)); }
