#pragma once
#include "online/client/BackendService.h"
#include <vector>

enum class PlayerInfoRowType : int { TotalPP, MaxPPOfSong, FavoriteSong };

// A line of what a player shows of himself. Its key says what it is, and of which song: "MaxPPOfSong_rooftop-relay".
struct PlayerInfoRowData {
    std::string playerId; // the key, on a board that was read
    float score = 0;

    std::string UserKey() const { return playerId; }
    PlayerInfoRowType Type() const;
    std::string SubData() const; // the song; empty: none
    static PlayerInfoRowData Of(PlayerInfoRowType type, int score, const std::string& subData = {});

    void Describe(Fields& fields) { fields(FIELD(playerId))(FIELD(score)); }
};
struct PlayerInfoTable {
    std::vector<PlayerInfoRowData> board;
    void Describe(Fields& fields) { fields(FIELD(board)); }
};

struct UploadAvatarResponse {
    bool success = false;
    std::string avatarId; // under which everybody finds the picture
    void Describe(Fields& fields) { fields(FIELD(success))(FIELD(avatarId)); }
};

// What the game asks of the backend about players. None, or false: it has no answer, or the configuration leaves profiles out.
namespace PlayerInfoService {
bool IsPlayerInfoCloudEnable();

RoutineOf<BackendAnswer<PlayerInfoTable>> GetPlayerInfoTable(std::string player); // empty: who plays here
RoutineOf<bool> PostPlayerInfoRow(PlayerInfoRowData row);
RoutineOf<std::optional<UploadAvatarResponse>> UploadAvatar(std::string fileName, std::string jpeg);
} // namespace PlayerInfoService
