#pragma once
#include "core/GameMode.h"
#include "engine/Fields.h"
#include <optional>

// The player's best play of a song, in performance points. They tell how well the song was played, and how hard it is.
struct PlayerPPData {
    std::string songId;
    int pp = 0;
    int cappedMaxPP = 0; // points for a play without a mistake; 0: an older version has stored the play
    DifficultMode difficulty{};
    float speed = 1; // factor of the notes' usual speed
    void Describe(Fields& fields) { fields(FIELD(songId))(FIELD(pp))(FIELD(cappedMaxPP))(FIELD(difficulty))(FIELD(speed)); }
};
struct ListPlayerPPData {
    std::vector<PlayerPPData> listPlayerPP;
    void Describe(Fields& fields) { fields(FIELD(listPlayerPP)); }
};

// Performance points of plays and players. The best songs make up the total by which players are ranked. The best play of each
// song is kept for the profile.
namespace PlayerPPSystem {
bool IsPPRankingEnabled(); // false: there are no points
bool IsPPGameMode(GameMode mode);

// ---- a play
float GetDifficultyPPRatio(DifficultMode difficulty); // factor of the song's points
// A song's points, if the catalogue doesn't give them. length and averageGap are in seconds; speedRatio is a factor of the notes'
// usual speed.
int EstimateMaxPP(float length, float speedRatio, float averageGap, int bonus);
int ComputePlayPP(int maxCombo, int noteCount, float accuracy, int cappedMaxPP);

void Keep(const PlayerPPData& play); // among the best songs, and among all songs

// ---- the best songs
bool UpdateTopPP(const PlayerPPData& play); // false: nothing has changed
std::vector<PlayerPPData> LoadTopPPList();  // from the best one down
int GetTotalPP();                           // each song counts less than the one before

// ---- all songs
void SaveSongBestPP(const std::string& song, int pp); // unless an earlier play was better
ListPlayerPPData LoadAllSongPPList();
void SaveAllSongPPList(const ListPlayerPPData& list);
int GetAllSongPPSum();
std::optional<PlayerPPData> GetBestSongPP();
} // namespace PlayerPPSystem
