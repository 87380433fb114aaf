#pragma once
#include "menus/calibration/DelayTest.h"

class AudioSource;

// Tests the delay with a bell, at the start of a clip that loops.
class SettingAdjustLatencyAudioController : public DelayTest {
public:
    Ref<AudioSource> audioSource;

    double SongTime() const override;
    void Describe(Fields& fields) override;
    void OnEnabled() override;
};
