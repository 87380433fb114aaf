/*
 * Turns touches into a delay and shows its effect at once on the falling notes. In each frame,
 * Update takes the song's time from the subclass, hands new touches to OnTouched and places the
 * notes by BattleDelay. OnTouched collects the touches, FindDelay derives a delay from all of
 * them, and SetOffset bounds and displays it. The result stays in currentOffset until
 * OnClickButtonDone stores it for the sound output that OnEnabled noted; closing the test in
 * another way stores nothing.
 */
#include "menus/calibration/DelayTest.h"
#include "audio/AudioManager2.h"
#include "core/SettingController.h"
#include "core/config/GameConfig.h"
#include "core/ui/Sheet.h"
#include "core/util/TextUtility.h"
#include "engine/Scenes.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "engine/ui/Control.h"
#include "menus/calibration/FindDelay.h"
#include "menus/musicplayer/MusicPlayerScreen.h"
#include "menus/settings/SettingScreen.h"
#include <algorithm>
#include <cmath>

COMPONENT(DelayTest, Component);

static constexpr float NOTE_SPEED = 350; // units a second

void DelayTest::Describe(Fields& fields) {
    fields(FIELD(noteTransform))(FIELD(lineTouchTransform))(FIELD(btnTouch))(FIELD(offsetTimeText))(FIELD(offsetTimeTouchText));
    fields.Command("InCreaseOffsetTime", &DelayTest::InCreaseOffsetTime);
    fields.Command("DecreaseOffsetTime", &DelayTest::DecreaseOffsetTime);
    fields.Command("OnClickButtonResetOffsetTime", &DelayTest::OnClickButtonResetOffsetTime);
    fields.Command("OnClickButtonDone", &DelayTest::OnClickButtonDone);
}

void DelayTest::OnEnabled() {
    SettingController::CurrentAudioOutputDeviceSelected = SettingController::AudioOutputInUse();
    SetOffset(SettingController::GetTimeNoteDelay(SettingController::CurrentAudioOutputDeviceSelected));
    touches.clear();
    lineTouchTransform->SetActive(false);
    auto music = AudioManager2::Instance();
    // Has to be asked before the pause, or OnDisabled couldn't tell whether to go on with the
    // music.
    wasMenuMusicPlaying = music->IsPlayingBGM();
    music->PauseBGM();
}

void DelayTest::OnDisabled() {
    if (wasMenuMusicPlaying) AudioManager2::Instance()->PlayBGM();
    if (hasPausedSong && MusicPlayerScreen::ins) MusicPlayerScreen::ins->OnClickButtonPlay();
    hasPausedSong = false;
    if (auto* settings = Scenes::Find<SettingScreen>()) settings->UpdateRows();
}

// ---- the notes
void DelayTest::SetNotes(std::vector<double> times) {
    // Earlier clones are used again, so a second call only adds what is lacking. Update moves one
    // clone for each note, so there must never be fewer clones than notes.
    notes = std::move(times);
    while (shownNotes.size() < notes.size()) shownNotes.push_back(noteTransform->Clone(noteTransform->Parent()));
}

double DelayTest::BattleDelay() const {
    // The sum is in seconds, while currentOffset is in milliseconds.
    return GameConfig::DELAY_TIME_PLAY_MUSIC + GameConfig::DELAY_TIME_CUSTOM_DEFAULT + currentOffset / 1000;
}

void DelayTest::Update() {
    // A song of the music player may begin during the test, once it is loaded.
    if (auto& player = MusicPlayerScreen::ins; player && player->IsPlaying()) {
        player->OnClickButtonPause();
        hasPausedSong = true;
    }
    double time = SongTime();
    for (const Touch& touch : Input::Touches())
        if (touch.phase == Touch::BEGAN && Control::IsReachable(*btnTouch, touch.at)) OnTouched(time - touch.age);
    // A note due at 10 s with a BattleDelay of 0.3 s is at (10 + 0.3 - 9.3) * 350 = 350 units when
    // the song is at 9.3 s, and on the line at 10.3 s.
    for (std::size_t i = 0; i < notes.size(); i++) shownNotes[i]->at.y = float(notes[i] + BattleDelay() - time) * NOTE_SPEED;
}

// ---- the delay
void DelayTest::OnTouched(double time) {
    if (notes.empty()) return;
    // Measured against the delay set now, so 0 means that the touch came just as the note crossed
    // the line.
    double past = PastNearest(notes, time - BattleDelay());
    lineTouchTransform->SetActive(true);
    lineTouchTransform->at.y = std::clamp(float(-past) * NOTE_SPEED, -170.f, 230.f); // stay within the screen
    // Adds the current delay to show the whole one: 0.03 s past the line with a delay of 100 ms
    // gives 130 ms.
    offsetTimeTouchText->text = Join(std::lround(past * 1000 + currentOffset), "ms");

    // BattleDelay contains currentOffset, so adding it again cancels it. Touches made before and
    // after a change of the delay thus stay comparable, and FindDelay finds the whole delay, not a
    // correction.
    touches.push_back(time - BattleDelay() + currentOffset / 1000);
    if (auto delay = FindDelay(notes, touches)) {
        // At least 1, as the next line divides by it. With a step of 5, a delay of 0.123 s becomes
        // 24.6 steps, rounded to 25, so 125 ms.
        float step = std::max(1, GameConfig::ADJUST_LATENCY_TIME_STEP);
        SetOffset(std::nearbyint(float(*delay) * 1000 / step) * step);
    }
}

void DelayTest::SetOffset(float milliseconds) {
    float most = GameConfig::MAX_LATENCY_AUDIO_TIME;
    currentOffset = std::clamp(milliseconds, -most, most);
    offsetTimeText->text = TextUtility::FormatDecimal(currentOffset) + "ms";
}

void DelayTest::InCreaseOffsetTime() { SetOffset(currentOffset + GameConfig::ADJUST_LATENCY_TIME_STEP); }
void DelayTest::DecreaseOffsetTime() { SetOffset(currentOffset - GameConfig::ADJUST_LATENCY_TIME_STEP); }

void DelayTest::OnClickButtonResetOffsetTime() {
    // Without this, the next touch could bring back the delay found from the earlier ones.
    touches.clear();
    lineTouchTransform->SetActive(false);
    bool isInternal = SettingController::CurrentAudioOutputDeviceSelected.empty();
    SetOffset(isInternal ? GameConfig::DEFAULT_LATENCY_TIME : GameConfig::DEFAULT_LATENCY_BLUETOOTH_TIME);
}

void DelayTest::OnClickButtonDone() {
    SettingController::SetTimeNoteDelay(currentOffset, SettingController::CurrentAudioOutputDeviceSelected);
    object->GetAbove<Sheet>()->Close();
}
