/*
 * Fills the shared board with the players of one game mode, which the opener has put into a static
 * field beforehand. Enabling writes the title and colour, then leaves the rest to BoardView, which
 * takes rows from Known and new answers from Ask. Both use the same GameModeLeaderboard entry.
 */
#include "menus/boards/LeaderboardController.h"
#include "core/PlayMode.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/util/TextUtility.h"
#include "engine/Scenes.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "flow/SceneController.h"
#include "online/board/GameModeLeaderboard.h"
#include "online/board/LeaderboardClient.h"
#include "songs/CurrentPlay.h"

COMPONENT(LeaderboardController, BoardView);

void LeaderboardController::Describe(Fields& fields) {
    BoardView::Describe(fields);
    fields(FIELD(background));
    fields.Command("OnBackButtonClicked", &LeaderboardController::OnBackButtonClicked);
}

void LeaderboardController::OnEnabled() {
    title->text = Translated(PlayMode::Of(gameMode).label);
    if (background && backgroundColor) background->colour = *backgroundColor;
    BoardView::OnEnabled();
}

void LeaderboardController::OnBackButtonClicked() {
    object->GetAbove<Sheet>()->Close();
    // The scene changes only if the board has a scene to itself; elsewhere closing the sheet is
    // enough.
    if (Scenes::ActiveName() == SceneNames::SCENE_LEADERBOARD)
        Scenes::Find<SceneController>()->ChangeScene(CurrentPlay::ins->GetSceneMenuName());
}

BoardView::Page LeaderboardController::Known() const {
    // Only the rows of the page are set. Its `since` stays empty, so no time of arrival is shown.
    return {RowsOf({GameModeLeaderboard::GetLeaderboard(gameMode).GetCachedBoard(), {}}, TextUtility::FormatThousands)};
}

RoutineOf<BoardView::Answer> LeaderboardController::Ask() {
    co_return AnswerOf(co_await GameModeLeaderboard::GetLeaderboard(gameMode).FetchBoard());
}
