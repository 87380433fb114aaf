#pragma once
#include "online/client/BackendService.h"
#include <vector>

enum class PlayerInfoRowType : int { TotalPP, MaxPPOfSong, FavoriteSong };

// A line of a player's profile.
struct PlayerInfoRowData {
    std::string playerId; // the line's type and song: "MaxPPOfSong_rooftop-relay"
    float score = 0;      // performance points or, for FavoriteSong, the number of plays

    std::string UserKey() const { return playerId; }
    PlayerInfoRowType Type() const;
    std::string SubData() const; // the song's id; empty: the line is about no song
    static PlayerInfoRowData Of(PlayerInfoRowType type, int score, const std::string& subData);

    void Describe(Fields& fields) { fields(FIELD(playerId))(FIELD(score)); }
};
// A player's profile.
struct PlayerInfoTable {
    std::vector<PlayerInfoRowData> board;
    void Describe(Fields& fields) { fields(FIELD(board)); }
};

// The backend's answer to a picture of the player.
struct UploadAvatarResponse {
    bool success = false;
    std::string avatarId; // the id by which other players' games find the picture
    void Describe(Fields& fields) { fields(FIELD(success))(FIELD(avatarId)); }
};

// Requests to the backend about players. They give none, or false, if there was no answer or if the configuration has profiles
// switched off.
namespace PlayerInfoService {
bool IsPlayerInfoCloudEnable();

RoutineOf<BackendAnswer<PlayerInfoTable>> GetPlayerInfoTable(std::string player); // empty: this device's player
RoutineOf<bool> PostPlayerInfoRow(PlayerInfoRowData row);
RoutineOf<std::optional<UploadAvatarResponse>> UploadAvatar(std::string fileName, std::string jpeg);
} // namespace PlayerInfoService
