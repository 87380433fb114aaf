#pragma once
#include "core/GameMode.h"
#include "engine/Fields.h"
#include <optional>

// The best that the player has reached in a song, in performance points: how well it was played, and how hard it is.
struct PlayerPPData {
    std::string songId;
    int pp = 0;
    int cappedMaxPP = 0; // of a play without a mistake; 0 where an older version has stored it
    DifficultMode difficulty{};
    float speed = 1; // of the notes, to the usual one
    void Describe(Fields& fields) { fields(FIELD(songId))(FIELD(pp))(FIELD(cappedMaxPP))(FIELD(difficulty))(FIELD(speed)); }
};
struct ListPlayerPPData {
    std::vector<PlayerPPData> listPlayerPP;
    void Describe(Fields& fields) { fields(FIELD(listPlayerPP)); }
};

// What a play is worth, and what the player has gathered. The best songs make the total, by which players are ranked; the best
// play of each song stays for the profile.
namespace PlayerPPSystem {
bool IsPPRankingEnabled(); // else there are no points
bool IsPPGameMode(GameMode mode);

// ---- a play
float GetDifficultyPPRatio(DifficultMode difficulty); // of the song's points
// What a song is worth for which the catalogue doesn't say it. Seconds; the speed of its notes, as a multiple of the usual one.
int EstimateMaxPP(float length, float speedRatio, float averageGap, int bonus);
int ComputePlayPP(int maxCombo, int noteCount, float accuracy, int cappedMaxPP);

void Keep(const PlayerPPData& play); // it is the player's

// ---- the best songs
bool UpdateTopPP(const PlayerPPData& play); // false: nothing has changed
std::vector<PlayerPPData> LoadTopPPList();  // from the best one down
int GetTotalPP();                           // each counts less than the one before

// ---- all songs
void SaveSongBestPP(const std::string& song, int pp); // unless it was better before
ListPlayerPPData LoadAllSongPPList();
void SaveAllSongPPList(const ListPlayerPPData& list);
int GetAllSongPPSum();
std::optional<PlayerPPData> GetBestSongPP();
} // namespace PlayerPPSystem
