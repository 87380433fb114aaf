/*
 * Keeps one leaderboard object per game mode, with its rows in memory, so that showing a board and
 * judging a new score work on the same cache. FetchBoard fills the cache from the backend while it
 * is empty, and PostScore replaces it with the board that comes back with the answer. Rows are
 * cached in the order they arrive; callers get a sorted copy from GetCachedBoard.
 */
#include "online/board/GameModeLeaderboard.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/PerRun.h"
#include "online/board/LeaderboardClient.h"
#include <algorithm>
#include <map>

using Players = GameModeLeaderboard::Players;

const std::vector<GameMode>& GameModeLeaderboard::Modes() {
    static const std::vector<GameMode> modes{GameMode::StoryMode, GameMode::FreePlay, GameMode::FreePlayNoteUp,
                                             GameMode::PebblehopFreePlay};
    return modes;
}

GameModeLeaderboard& GameModeLeaderboard::GetLeaderboard(GameMode mode) {
    static std::map<GameMode, GameModeLeaderboard> boards = PerRun(boards);
    GameModeLeaderboard& board = boards[mode];
    // A board that the map has just created has the default mode, so the mode is set before the
    // reference goes out.
    board.mode = mode;
    return board;
}

static bool HasBoard(GameMode mode) { return std::ranges::count(GameModeLeaderboard::Modes(), mode) > 0; }

Players GameModeLeaderboard::GetCachedBoard() const {
    Players players;
    // Each row goes behind those with the same or a higher score: with 90, 70, 70 in place,
    // another 70 becomes the fourth.
    for (const LeaderboardPlayer& player : cachedPlayers) // equal scores keep their order
        players.insert(std::ranges::upper_bound(players, player.score, std::greater(), &LeaderboardPlayer::score), player);
    return players;
}

bool GameModeLeaderboard::CanEnterBoard(int score) const {
    // An unfetched board counts as one with room, so a score from 1 up passes. On a full board
    // whose lowest score is 250, 250 fails and 251 passes.
    if (cachedPlayers.size() < FULL) return score >= 1;
    return score > std::ranges::min(cachedPlayers, {}, &LeaderboardPlayer::score).score;
}

RoutineOf<BackendAnswer<Players>> GameModeLeaderboard::FetchBoard() {
    BackendAnswer<Players> board;
    // An empty answer leaves the cache empty, so the next call asks again.
    if (cachedPlayers.empty() && HasBoard(mode)) {
        auto answer = co_await LeaderboardClient::GetGameModeLeaderboard(mode);
        board.isRefused = answer.isRefused;
        if (!answer) co_return board;
        cachedPlayers = answer->topPlayers;
    }
    board.emplace(GetCachedBoard());
    co_return board;
}

RoutineOf<bool> GameModeLeaderboard::PostScore(int score) {
    if (!HasBoard(mode) || PlayerDataKeys::GetPostedModeScore(mode) >= score || !CanEnterBoard(score)) co_return false;
    auto answer = co_await LeaderboardClient::PostGameModeScore(mode, score);
    if (!answer) co_return false;
    cachedPlayers = answer->topPlayers;
    // Stored after the answer has come, so a score whose request failed can be posted again.
    PlayerDataKeys::SetPostedModeScore(mode, score);
    co_return true;
}
