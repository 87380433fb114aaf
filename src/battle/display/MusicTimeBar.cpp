/*
 * Copies the song's progress to the slider and the texts on each update of a running battle. A
 * skip only reaches the battle, and the display follows from the music's new position.
 */
#include "battle/display/MusicTimeBar.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"
#include "engine/ui/Slider.h"
#include <cmath>

COMPONENT(MusicTimeBar, Component);

void MusicTimeBar::Describe(Fields& fields) {
    fields(FIELD(sliderTime))(FIELD(txtTimeLeft))(FIELD(txtTime))(FIELD(buttonSkipTime))(FIELD(timeSkip));
    fields.Command("OnBtnSkipTimeClick", &MusicTimeBar::OnBtnSkipTimeClick);
}

void MusicTimeBar::Start() {
    sliderTime->value = 0;
    SetShown(txtTime, PlayerDataKeys::isDebugMode);
    SetShown(buttonSkipTime, false);
}

void MusicTimeBar::Update() {
    auto battle = GameController::THIS;
    if (!battle || !battle->gameState.IsOn() || !battle->musicController->CanStartGame()) return;
    const MusicController& music = *battle->musicController;
    // The limits keep the slider from 0 to 1 when the music reports a time before the start or
    // after the end.
    double length = music.Length(), played = std::clamp(music.SecondsPlayed(), 0., std::max(0., length));
    sliderTime->value = length > 0 ? float(played / length) : 0;
    // Rounded up, 61.2 seconds left count as 62, and 0 comes only at the end. The text is rebuilt
    // only when this number changes.
    int left = int(std::ceil(length - played));
    if (std::exchange(shownSecondsLeft, left) != left) txtTimeLeft->text = TextUtility::FormatDuration(left);
    if (txtTime && txtTime->IsActive()) txtTime->text = Join(std::floor(played * 10) / 10);
}

void MusicTimeBar::OnBtnSkipTimeClick() {
    if (auto battle = GameController::THIS) battle->SkipTime(timeSkip);
}
