#pragma once
#include <vector>

// Where the beats of a song lie. A step is a quarter of a beat.
class TempoMap {
public:
    explicit TempoMap(int bpm = 0); // 120 where a chart names none

    void Change(double time, int bpm); // from there on; later changes come later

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
    std::vector<BPMInfo> listBPMChanged; // the first at 0
};
