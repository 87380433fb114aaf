/*
 * Shows the board of one song in a sheet. Show must store the song's id before it opens the sheet,
 * since Known, Ask and BoardName go by it. Answers are kept in memory by song id, so a song that
 * is opened again has rows at once.
 */
#include "menus/boards/SongLeaderboardController.h"
#include "core/Singleton.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"
#include "menus/boards/KeptBoard.h"
#include "online/board/LeaderboardClient.h"
#include "songs/Song.h"
#include <map>

COMPONENT(SongLeaderboardController, BoardView);

static constexpr GameMode MODE = GameMode::FreePlay; // songs have one board for free play and the story

// Boards of songs that the backend has sent, kept as long as the game runs.
struct KnownSongBoards : Singleton<KnownSongBoards> {
    std::map<std::string, KeptBoard<PlayerBoard>> bySong;
};

COMPONENT(KnownSongBoards, Component);

bool SongLeaderboardController::IsOffered(GameMode mode, const Song& song) {
    // The story shares free play's board, so both modes pass. The tutorial and songs that aren't
    // NORMAL have none.
    return (mode == MODE || mode == GameMode::StoryMode) && song.id != Song::TutorialId && song.songType == SongType::NORMAL &&
           LeaderboardClient::IsSongLeaderboardEnable();
}

void SongLeaderboardController::Show(const Song& song) {
    songId = song.id;
    title->text = song.songName;
    OpenSheet();
}

BoardView::Page SongLeaderboardController::Known() const {
    auto& boards = KnownSongBoards::Instance()->bySong;
    auto board = boards.find(songId);
    // The search uses find because [] would add an empty board for a song not yet received.
    if (board == boards.end()) return {};
    return {RowsOf(board->second, TextUtility::FormatThousands), board->second.since};
}

RoutineOf<BoardView::Answer> SongLeaderboardController::Ask() {
    auto answer = co_await LeaderboardClient::GetSongLeaderboard(songId, MODE);
    // Adds the song's board or replaces the earlier one; after a failure the earlier one stays.
    if (answer) KnownSongBoards::Instance()->bySong[songId] = {std::move(*answer), Now()};
    co_return AnswerOf(answer);
}
