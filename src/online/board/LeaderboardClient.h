#pragma once
#include "core/GameMode.h"
#include "engine/Routine.h"
#include "online/PlayerPPSystem.h"
#include "online/board/LeaderboardPlayer.h"
#include "online/client/BackendService.h"

// The best players of a song, or of all songs, from the best one down.
struct PlayerBoard {
    std::vector<LeaderboardPlayer> board;
    std::vector<LeaderboardPlayer> playerPosition; // the asking player and those just above them; empty: the player isn't on it
    void Describe(Fields& fields) { fields(FIELD(board))(FIELD(playerPosition)); }
};
// The best players of a game mode.
struct GameModeBoard {
    std::vector<LeaderboardPlayer> topPlayers;
    void Describe(Fields& fields) { fields(FIELD(topPlayers)); }
};
// One player's best songs, from the best one down.
struct SongPPBoard {
    std::vector<LeaderboardSongPP> board;
    void Describe(Fields& fields) { fields(FIELD(board)); }
};

// Requests to the backend's boards. They give none, or false, if there was no answer or if the configuration has boards switched
// off.
namespace LeaderboardClient {
template <class T> using Answer = RoutineOf<BackendAnswer<T>>;

bool IsSongLeaderboardEnable();

Answer<GameModeBoard> GetGameModeLeaderboard(GameMode mode);
Answer<GameModeBoard> PostGameModeScore(GameMode mode, int score); // returns the board with the new score
Answer<PlayerBoard> GetSongLeaderboard(std::string song, GameMode mode);
RoutineOf<bool> PostSongScore(std::string song, GameMode mode, int score);
Answer<PlayerBoard> GetTotalPPLeaderboard();
RoutineOf<bool> PostTotalPP(int total);
Answer<SongPPBoard> GetPlayerPPLeaderboard(std::string player); // empty: this device's player
RoutineOf<bool> PostPlayerPP(PlayerPPData play);
RoutineOf<bool> LeaveBoards(std::string player); // takes this player off all boards, unless a backup has their id
} // namespace LeaderboardClient
