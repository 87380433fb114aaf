#pragma once
#include "core/GameMode.h"
#include "engine/Routine.h"
#include "online/board/LeaderboardPlayer.h"
#include "online/client/BackendService.h"

// The best players of a mode. The board is asked for once a run, and kept. A score is only posted if it can enter the board.
class GameModeLeaderboard {
public:
    static constexpr std::size_t FULL = 100; // players
    using Players = std::vector<LeaderboardPlayer>;

    static const std::vector<GameMode>& Modes();               // modes with a board
    static GameModeLeaderboard& GetLeaderboard(GameMode mode); // for modes without a board, one that stays empty

    Players GetCachedBoard() const; // from the best one down
    RoutineOf<BackendAnswer<Players>> FetchBoard();
    RoutineOf<bool> PostScore(int score); // true: the board has changed

private:
    bool CanEnterBoard(int score) const;

    GameMode mode{};
    Players cachedPlayers;
};
