#include "menus/calibration/SettingAdjustLatencyAudioController.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"

COMPONENT(SettingAdjustLatencyAudioController, DelayTest);

void SettingAdjustLatencyAudioController::Describe(Fields& fields) { fields(FIELD(audioSource)); }

void SettingAdjustLatencyAudioController::OnEnabled() {
    DelayTest::OnEnabled();
    double length = audioSource->clip->Length();
    SetNotes({-length, 0, length}); // the bells of the previous and the next round can be seen, too
}

double SettingAdjustLatencyAudioController::SongTime() const { return audioSource->GetTime(); }
