#pragma once
#include "core/GameMode.h"
#include "engine/Fields.h"
#include <optional>

// The player's best play of a song, in performance points (PP). They tell how well the song was played, and how hard it is.
struct PlayerPPData {
    std::string songId;
    int pp = 0;
    int cappedMaxPP = 0; // PP for a play without a mistake; 0: unknown, since an older version of the game has stored the play
    DifficultMode difficulty{};
    float speed = 1; // factor of the notes' usual speed
    void Describe(Fields& fields) { fields(FIELD(songId))(FIELD(pp))(FIELD(cappedMaxPP))(FIELD(difficulty))(FIELD(speed)); }
};
struct ListPlayerPPData {
    std::vector<PlayerPPData> listPlayerPP;
    void Describe(Fields& fields) { fields(FIELD(listPlayerPP)); }
};

// Performance points (PP) of plays and players. The list of the player's best songs makes up the total by which players are
// ranked. The list of all songs is for the player's profile.
namespace PlayerPPSystem {
bool IsPPRankingEnabled(); // false: plays earn no PP
bool IsPPGameMode(GameMode mode);

// ---- the PP of a play
float GetDifficultyPPRatio(DifficultMode difficulty); // factor of the song's PP
// PP for a play of a song without a mistake, if the catalogue doesn't give them. `length` and `averageGap` (from note to note)
// are in seconds, `speedRatio` is a factor of the notes' usual speed, and `bonus` stands for what else makes the song hard.
int EstimateMaxPP(float length, float speedRatio, float averageGap, int bonus);
int ComputePlayPP(int maxCombo, int noteCount, float accuracy, int cappedMaxPP); // accuracy: percent

void Keep(const PlayerPPData& play); // enters the play in both lists if it is the best one of its song

// ---- the list of the best songs
bool UpdateTopPP(const PlayerPPData& play); // false: the play wasn't good enough for the list
std::vector<PlayerPPData> LoadTopPPList();  // from the best song down
int GetTotalPP();                           // the best song counts in full, the next one 95 percent, and so on

// ---- the list of all songs
void SaveSongBestPP(const std::string& song, int pp); // does nothing if an earlier play was better
ListPlayerPPData LoadAllSongPPList();
void SaveAllSongPPList(const ListPlayerPPData& list);
int GetAllSongPPSum();
std::optional<PlayerPPData> GetBestSongPP();
} // namespace PlayerPPSystem
