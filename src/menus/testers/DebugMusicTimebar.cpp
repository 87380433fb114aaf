/*
 * Shows the battle's place in the song on a slider and moves the battle when the slider is
 * released. Update follows the music until a touch sets isHeld; Seek ends that state and jumps.
 * lastPart, the place last taken from or given to the battle, tells a real move from an unchanged
 * slider.
 */
#include "menus/testers/DebugMusicTimebar.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"
#include "engine/ui/Slider.h"
#include <cmath>

COMPONENT(DebugMusicTimebar, Component);

void DebugMusicTimebar::Describe(Fields& fields) { fields(FIELD(sliderTime))(FIELD(txtTime))(FIELD(txtTimeLeft)); }

void DebugMusicTimebar::Start() {
    sliderTime->onChanged.Add(this, [this](float part) {
        isHeld = part != lastPart; // if equal, the slider was taken away from the finger
        ShowTime(part);
    });
    sliderTime->onReleased.Add(this, &DebugMusicTimebar::Seek);
}

void DebugMusicTimebar::Update() {
    if (isHeld) return;
    auto battle = GameController::THIS;
    double length = battle ? battle->musicController->Length() : 0;
    // Also keeps the division below from dividing by zero.
    if (length <= 0) return;
    sliderTime->value = lastPart = float(battle->musicController->SecondsPlayed() / length);
    ShowTime(lastPart);
}

void DebugMusicTimebar::ShowTime(float part) {
    auto battle = GameController::THIS;
    if (!battle) return;
    double length = battle->musicController->Length(), time = length * part;
    // Cuts to tenths: 83.47 seconds become 834.7, then 834, then 83.4.
    txtTime->text = Join(std::floor(time * 10) / 10);
    txtTimeLeft->text = TextUtility::FormatDuration(int(std::ceil(length - time)));
}

void DebugMusicTimebar::Seek(float part) {
    auto battle = GameController::THIS;
    isHeld = false;
    if (!battle || part == lastPart) return;
    LogInfo("sliderTime value changed from ", lastPart, " to ", part);
    lastPart = part;
    const MusicController& music = *battle->musicController;
    // The part counts from the song's startTime: with a start of 10, a length of 120 and a part of
    // 0.25, the battle goes to 40.
    battle->SeekToTime(music.currentSong.startTime + music.Length() * part);
}
