#pragma once
#include "online/client/BackendService.h"
#include <vector>

enum class PlayerInfoRowType : int { TotalPP, MaxPPOfSong, FavoriteSong };

// A line of a player's profile. Its key says what it is, and of which song: "MaxPPOfSong_rooftop-relay".
struct PlayerInfoRowData {
    std::string playerId; // the line's key, such as "MaxPPOfSong_rooftop-relay"
    float score = 0;

    std::string UserKey() const { return playerId; }
    PlayerInfoRowType Type() const;
    std::string SubData() const; // the song's id; empty: none
    static PlayerInfoRowData Of(PlayerInfoRowType type, int score, const std::string& subData);

    void Describe(Fields& fields) { fields(FIELD(playerId))(FIELD(score)); }
};
struct PlayerInfoTable {
    std::vector<PlayerInfoRowData> board;
    void Describe(Fields& fields) { fields(FIELD(board)); }
};

struct UploadAvatarResponse {
    bool success = false;
    std::string avatarId; // id by which everybody finds the picture
    void Describe(Fields& fields) { fields(FIELD(success))(FIELD(avatarId)); }
};

// Requests to the backend about players. None, or false: there was no answer, or the configuration has profiles switched off.
namespace PlayerInfoService {
bool IsPlayerInfoCloudEnable();

RoutineOf<BackendAnswer<PlayerInfoTable>> GetPlayerInfoTable(std::string player); // empty: this device's player
RoutineOf<bool> PostPlayerInfoRow(PlayerInfoRowData row);
RoutineOf<std::optional<UploadAvatarResponse>> UploadAvatar(std::string fileName, std::string jpeg);
} // namespace PlayerInfoService
