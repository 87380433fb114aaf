#pragma once
#include "menus/calibration/DelayTest.h"

class AudioSource;

// With a bell that is heard again and again, at the start of a clip that loops.
class SettingAdjustLatencyAudioController : public DelayTest {
public:
    Ref<AudioSource> audioSource;

    double SongTime() const override;
    void Describe(Fields& fields) override;
    void OnEnabled() override;
};
