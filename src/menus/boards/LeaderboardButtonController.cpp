/*
 * Decides whether a game mode's button is visible and, on a touch, hands the mode and its
 * background over to the board. The handover goes through static fields of LeaderboardController,
 * because the scene is loaded by its name alone.
 */
#include "menus/boards/LeaderboardButtonController.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "flow/SceneController.h"
#include "menus/boards/LeaderboardController.h"
#include "online/analytics/AnalyticsEventHub.h"
#include "online/board/GameModeLeaderboard.h"
#include "online/client/BackendService.h"
#include <algorithm>

COMPONENT(LeaderboardButtonController, Component);

void LeaderboardButtonController::Describe(Fields& fields) {
    fields(FIELD(gameMode))(FIELD(leaderboardBackgroundColor));
    fields.Command("OnClicked", &LeaderboardButtonController::OnClicked);
}

void LeaderboardButtonController::Offer(GameMode mode) {
    gameMode = mode;
    // A mode that isn't among Modes() counts 0, which hides the button.
    object->SetActive(BackendService::IsSwitchedOn() && std::ranges::count(GameModeLeaderboard::Modes(), mode) > 0);
}

void LeaderboardButtonController::OnClicked() {
    // Both statics must be set before the scene loads, since the board reads them when it is
    // enabled.
    LeaderboardController::gameMode = gameMode;
    LeaderboardController::backgroundColor = leaderboardBackgroundColor;
    AnalyticsEventHub::NavigationMenu::OnClick(Join("Leaderboard_", NameOf(gameMode)));
    Scenes::Find<SceneController>()->LoadScene(SceneNames::SCENE_LEADERBOARD);
}
