#pragma once
#include <vector>

// Converts times of a song, in seconds, to beats and steps. A step is a quarter of a beat.
class TempoMap {
public:
    explicit TempoMap(int bpm = 0); // 0: the chart names no tempo, and 120 is used

    void Change(double time, int bpm); // sets the tempo from `time` on; call in the order of time

    int BpmByTime(double time) const;
    int GetStepAtTime(double time) const;
    double BeatAt(double time) const { return StepAt(time) / 4; }

private:
    struct BPMInfo {
        double startTime;
        int bpm;
        double startStep;
    };
    const BPMInfo& At(double time) const;
    double StepAt(double time) const;
    std::vector<BPMInfo> listBPMChanged; // ordered by time; the first entry starts at 0
};
