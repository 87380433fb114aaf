/*
 * Lists one player's songs with the share that each adds to the total. Open sets the player before
 * the sheet, because Known, Ask and BoardName go by the player's id. Answers are stored as text
 * for each player, and RowOf turns them into rows whose weight follows from their position.
 */
#include "menus/boards/SongPPRankingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/data/Number.h"
#include "engine/draw/Text.h"
#include "menus/boards/KeptBoard.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/profile/PlayerFace.h"
#include "menus/profile/PlayerStatisticsUI.h"
#include "online/board/LeaderboardClient.h"
#include "online/profile/PlayerInfoService.h"
#include "songs/LevelController.h"
#include <algorithm>
#include <cmath>

COMPONENT(SongPPRankingController, BoardView);

void SongPPRankingController::Describe(Fields& fields) {
    BoardView::Describe(fields);
    fields(FIELD(avatar))(FIELD(playerStatisticsBtn));
    fields.Command("OpenPlayerStatisticsScreen", &SongPPRankingController::OpenPlayerStatisticsScreen);
}

void SongPPRankingController::Start() { SetShown(playerStatisticsBtn, PlayerInfoService::IsPlayerInfoCloudEnable()); }

void SongPPRankingController::Open(const BoardRow& shown) {
    // Must come before `player` is overwritten, as it compares the old id with the new one.
    // Another player clears the flag; the same player keeps it.
    isAnswered = isAnswered && shown.id == player.id;
    player = shown;
    title->text = player.name;
    avatar->Show(player.avatarId);
    OpenSheet();
}

void SongPPRankingController::OnEnabled() {
    // Once this player's songs have arrived, enabling the list again leaves the rows as they are.
    if (!isAnswered) Look();
}

void SongPPRankingController::OpenPlayerStatisticsScreen() { PlayerStatisticsUI::Open(player.id, player.name, player.avatarId); }

// ---- the player's songs
static std::string DifficultyInWords(int difficulty) {
    static constexpr const char* LEVELS[][2] = {{"teal", "EASY"}, {"amber", "NORMAL"}, {"orange", "HARD"}, {"coral", "HELL"}};
    // A difficulty outside 0 to 3 is shown as the last level, so 5 and -1 both read HELL.
    auto [colour, level] = LEVELS[difficulty < 0 || difficulty > 3 ? 3 : difficulty];
    return Join("<color=", colour, ">", Translated(level), "</color>");
}

static BoardRow RowOf(const LeaderboardSongPP& play, int row) {
    using TextUtility::FillIn, TextUtility::FormatDecimal;
    // Each row counts 5% less than the one above: row 0 has 100, row 3 has 85. From row 20 on it
    // is 0, and max keeps it from going negative.
    int weight = std::max(0, 100 - 5 * row), most = play.MaxScore();
    SongRef song = LevelController::ins->GetSong(play.SongId());
    BoardRow shown;
    shown.place = row + 1;
    shown.id = play.SongId();
    // GetSong may find nothing; the row then shows a shortened id and gets no picture.
    shown.name = song ? song->songName : BoardRow::Short(shown.id);
    // Rounding up must not exceed the score itself. A score of 50.5 gives 48 in row 1 (47.975
    // rounded up), but in row 0 it stays 50.5 instead of 51.
    float counted = std::min(play.score, std::ceil(play.score * weight / 100));
    shown.points = FillIn(Translated("{0} of {1} PP"), {FormatDecimal(counted), FormatDecimal(play.score)});
    if (song) shown.disc = song->Picture();
    // A speed that can't be read counts as 1.
    float speed = ParseNumber<float>(play.Speed()).value_or(1);
    shown.info = FillIn(Translated("{0}, speed x{1}"), {DifficultyInWords(play.GameDifficult()), FormatDecimal(speed)});
    // 30 of 40 points give 75%. A maximum of 0 gives 0% and avoids the division.
    float share = most > 0 ? play.score / most * 100 : 0;
    shown.completed = FillIn(Translated("{0}% of the maximum"), {FormatDecimal(share, 2)});
    shown.weight = FillIn(Translated("Counts for {0}%"), {Join(weight)});
    return shown;
}

BoardView::Page SongPPRankingController::Known() const {
    auto board = KeptBoard<SongPPBoard>::Read(PlayerDataKeys::GetCachedSongPPList(player.id));
    Page page{.since = board.since};
    // The size before the insertion is the new row's index, starting at 0. The stored order must
    // be kept, because the weights depend on it.
    for (auto& play : board.board) page.rows.push_back(RowOf(play, int(page.rows.size())));
    return page;
}

RoutineOf<BoardView::Answer> SongPPRankingController::Ask() {
    auto answer = co_await LeaderboardClient::GetPlayerPPLeaderboard(player.id);
    if (!answer) co_return AnswerOf(answer);
    PlayerDataKeys::SetCachedSongPPList(player.id, ToJson(KeptBoard<SongPPBoard>{std::move(*answer), Now()}));
    // Set only after a success, so a failed request is tried again when the list is next enabled.
    isAnswered = true;
    co_return Answer::RECEIVED;
}

// ---- the way to a song
void SongPPRankingController::OnChosen(const BoardRow& chosen) {
    SongRef song = LevelController::ins->GetSong(chosen.id);
    // A known song is passed on as a search for its name; an unknown one leads to plain free play.
    ModeSelectController::GoTo(song ? Join(SceneController::SEARCH, song->songName) : "FreePlay");
}
