#pragma once
#include "core/GameMode.h"
#include "engine/Fields.h"
#include <functional>
#include <optional>

// The best that the player has reached in a song, in performance points: how well it was played, and how hard it is.
struct PlayerPPData {
    std::string songId;
    int pp = 0;
    void Describe(Fields& fields) { fields(FIELD(songId))(FIELD(pp)); }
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

// ---- the best songs
bool UpdateTopPP(const std::string& song, int pp); // false: nothing has changed
std::vector<PlayerPPData> LoadTopPPList();         // from the best one down
int GetTotalPP();                                  // each counts less than the one before

// ---- all songs
void SaveSongBestPP(const std::string& song, int pp); // unless it was better before
ListPlayerPPData LoadAllSongPPList();
void SaveAllSongPPList(const ListPlayerPPData& list);
int GetAllSongPPSum();
std::optional<PlayerPPData> GetBestSongPP();

// ---- the rankings. Whoever has them puts these in place.
struct PlayedPP {
    std::string songId;
    int pp, cappedMaxPP; // the second: of a play without a mistake
    DifficultMode difficulty;
    float speed; // of the notes, to the usual one
};
inline std::function<void(const PlayedPP& play, std::function<void()> onPosted)> PostPlayerPP;
inline std::function<void(int total)> PostTotalPP;
void Post(const PlayedPP& play); // and then the new total
} // namespace PlayerPPSystem
