/*
 * Restarts the level from the pause menu, first setting the time scale back to 1 and stopping the
 * background music.
 */
#include "battle/PauseGameUI.h"
#include "audio/AudioManager2.h"
#include "battle/GameController.h"
#include "engine/Time.h"

COMPONENT(PauseGameUI, Component);

void PauseGameUI::Describe(Fields& fields) { fields.Command("OnBtnReplayClick", &PauseGameUI::OnBtnReplayClick); }
void PauseGameUI::OnBtnReplayClick() {
    Time::scale = 1;
    AudioManager2::Instance()->StopBGM();
    GameController::THIS->flow.ReplayLevel();
}
