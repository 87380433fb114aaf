/*
 * Reads and posts the rows of a player's info table, and uploads pictures for avatars. A table is
 * a board of the song function whose key ends in the player's id, and each row packs its type and
 * its data into one text, "TYPE_DATA". Of builds such a row, while Type and SubData take it apart.
 * Posting always goes to the table of this device's player, but any player's table can be read.
 */
#include "online/profile/PlayerInfoService.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "core/util/TextUtility.h"
#include "engine/data/Guid.h"
#include "engine/data/Number.h"
#include "engine/platform/Device.h"
#include "online/client/BackendService.h"
#include <algorithm>

static constexpr BackendService SONG_BOARDS{"/songLeaderboard", "BACKEND_SONG_TOKEN"}, FILES{"/userAsset", "BACKEND_TOKEN"};

// ---- lines
PlayerInfoRowType PlayerInfoRowData::Type() const {
    // Without a "_", the whole text is taken as the type. A type that can't be parsed counts as
    // TotalPP.
    return TextUtility::ParseEnumOrDefault(playerId.substr(0, playerId.find('_')), PlayerInfoRowType::TotalPP);
}

// Everything behind the first "_", so the data may contain more of them: "TotalPP_a_b" gives
// "a_b". Without a "_", the start is the text's end and the result is empty. For an empty text,
// size() - 1 wraps around to the largest value, and adding 1 makes it 0, which substr accepts.
std::string PlayerInfoRowData::SubData() const { return playerId.substr(std::min(playerId.find('_'), playerId.size() - 1) + 1); }

PlayerInfoRowData PlayerInfoRowData::Of(PlayerInfoRowType type, int score, const std::string& subData) {
    return {Join(NameOf(type), "_", subData), float(score)};
}

// ---- the table
namespace {
struct PostPlayerInfoRowRequest : ExtendedRequest {
    std::string userKey, leaderboardKey;
    int value = 0;

    void Describe(Fields& fields) {
        // Keeps the sender's fields in the JSON, since this Describe hides the inherited one.
        ExtendedRequest::Describe(fields);
        fields(FIELD(userKey))(FIELD(leaderboardKey))(FIELD(value));
    }
};
} // namespace

static std::string TableOf(const std::string& player) {
    // An empty id stands for this device's player, as in PostPlayerInfoRow.
    return Join(GameConfig::APPLICATION_ID, "_", GameConfig::PLAYER_INFO_TABLE_KEY, "_", player.empty() ? Device::Id() : player);
}

bool PlayerInfoService::IsPlayerInfoCloudEnable() {
    return GameConfig::PLAYER_INFO_CLOUD_ENABLE > 0 && BackendService::IsSwitchedOn();
}

RoutineOf<BackendAnswer<PlayerInfoTable>> PlayerInfoService::GetPlayerInfoTable(std::string player) {
    // None here looks like a failed request to the caller, except that nothing was sent.
    if (!IsPlayerInfoCloudEnable()) co_return std::nullopt;
    GameLog::Log("GetPlayerInfo ", TableOf(player));
    co_return co_await SONG_BOARDS.Get<PlayerInfoTable>("/leaderboard", {{"leaderboardKey", TableOf(player)}});
}

RoutineOf<bool> PlayerInfoService::PostPlayerInfoRow(PlayerInfoRowData row) {
    if (!IsPlayerInfoCloudEnable()) co_return false;
    PostPlayerInfoRowRequest request;
    request.userKey = row.UserKey();
    request.leaderboardKey = TableOf("");
    request.value = ToInt(row.score);
    GameLog::Log("PostPlayerInfo ", ToPrettyJson(request));
    auto answer = co_await SONG_BOARDS.Post<GeneralResponse>("/leaderboard", request);
    // Both tests are needed: GeneralResponse has a `success` field, so Read also returns the
    // record when the backend has said false.
    co_return answer && answer->success;
}

// ---- pictures
RoutineOf<std::optional<UploadAvatarResponse>> PlayerInfoService::UploadAvatar(std::string fileName, std::string jpeg) {
    if (!BackendService::IsSwitchedOn()) co_return std::nullopt;
    std::string mark = MakeGuid(); // separates the form's parts; a new one can't occur in the picture
    // Each part starts with "--" and the mark, and an empty line divides its headers from its
    // content. The closing mark has "--" behind it as well. The picture's bytes go in unchanged,
    // without any encoding.
    std::string body = Join("--", mark, "\r\nContent-Disposition: form-data; name=\"deviceId\"\r\n\r\n", Device::Id(), "\r\n--",
                            mark, "\r\nContent-Disposition: form-data; name=\"avatar\"; filename=\"", fileName,
                            "\"\r\nContent-Type: image/jpeg\r\n\r\n", jpeg, "\r\n--", mark, "--\r\n");
    // The boundary in the content type must be the same mark, or the backend can't find the parts.
    HttpRequest request = FILES.Send("/avatar/file", std::move(body), "multipart/form-data; boundary=" + mark);
    co_yield request;
    // The result becomes a plain optional, which drops isRefused. A record whose `success` is
    // false still arrives, so callers have to check that field.
    co_return BackendService::Read<UploadAvatarResponse>(request);
}
