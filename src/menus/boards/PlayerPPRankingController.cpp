/*
 * Ranks players by their total points. Ask stores each received answer as JSON together with its
 * time, and Known builds the rows from that text, so there is something to show before the backend
 * answers. A touch on a row opens that player's songs.
 */
#include "menus/boards/PlayerPPRankingController.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/util/TextUtility.h"
#include "menus/boards/KeptBoard.h"
#include "menus/boards/SongPPRankingController.h"
#include "online/board/LeaderboardClient.h"

COMPONENT(PlayerPPRankingController, BoardView);

void PlayerPPRankingController::Describe(Fields& fields) {
    BoardView::Describe(fields);
    fields(FIELD(songPPRankingController))(FIELD(btnHelp));
}

void PlayerPPRankingController::Wake() {
    BoardView::Wake();
    SetShown(btnHelp, !GameConfig::PP_RANKING_HELP_URL.empty());
}

void PlayerPPRankingController::OnChosen(const BoardRow& player) { songPPRankingController->Open(player); }

BoardView::Page PlayerPPRankingController::Known() const {
    // Text that can't be read gives an empty board, so the page then has neither rows nor a time.
    auto board = KeptBoard<PlayerBoard>::Read(PlayerDataKeys::GetCachedTotalPPList());
    return {RowsOf(board, [](double points) { return TextUtility::FormatThousands(points) + " PP"; }), board.since};
}

RoutineOf<BoardView::Answer> PlayerPPRankingController::Ask() {
    auto answer = co_await LeaderboardClient::GetTotalPPLeaderboard();
    // A failed request leaves the stored rows alone. The contents of `answer` are moved out here;
    // AnswerOf needs only to know that there was one.
    if (answer) PlayerDataKeys::SetCachedTotalPPList(ToJson(KeptBoard<PlayerBoard>{std::move(*answer), Now()}));
    co_return AnswerOf(answer);
}
