/*
 * Hands the replay click to the battle's flow, so a battle has to exist.
 */
#include "battle/display/PauseGameUI.h"
#include "battle/GameController.h"

COMPONENT(PauseGameUI, Component);

void PauseGameUI::Describe(Fields& fields) { fields.Command("OnBtnReplayClick", &PauseGameUI::OnBtnReplayClick); }
void PauseGameUI::OnBtnReplayClick() { GameController::THIS->flow.ReplayLevel(); }
