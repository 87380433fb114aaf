#pragma once
#include "core/GameMode.h"
#include "engine/Routine.h"
#include "online/board/LeaderboardPlayer.h"
#include "online/client/BackendService.h"

// The best players of a game mode. The board is fetched once a run. A score is only posted if it can enter the board.
class GameModeLeaderboard {
public:
    static constexpr std::size_t FULL = 100; // players on a full board
    using Players = std::vector<LeaderboardPlayer>;

    static const std::vector<GameMode>& Modes();               // the game modes that have a board
    static GameModeLeaderboard& GetLeaderboard(GameMode mode); // a game mode without a board gets one that stays empty

    Players GetCachedBoard() const;                 // from the best player down; empty until it was fetched
    RoutineOf<BackendAnswer<Players>> FetchBoard(); // none: the backend wasn't reached, or has refused
    RoutineOf<bool> PostScore(int score);           // true: the score has arrived

private:
    bool CanEnterBoard(int score) const;

    GameMode mode{};
    Players cachedPlayers;
};
