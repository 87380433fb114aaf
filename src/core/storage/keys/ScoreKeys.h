#pragma once
#include "core/config/BackendSettings.h"
#include "core/config/GameConfig.h"
#include "core/storage/keys/StoredKeys.h"
#include "engine/TypeName.h"
#include "engine/platform/Device.h"

// Best scores and ratings, and what is known of the rankings.
class ScoreKeys : public StoredKeys {
public:
    // ---- An item is a song, "mode-story" for a whole run, or "week-" with a week's id; an event's id stands before it.
    static int GetHighScore(GameMode mode, Text item);
    static bool SaveHighScore(GameMode mode, Text item, int score); // false: there's one as good
    static std::string MakeLegacyScoreKey(GameMode mode, Text item);
    static bool IsHighScorePosted(GameMode mode, Text item, int score); // it, or a better one, is on the leaderboard
    static void SetPostedHighScore(GameMode mode, Text item, int score);
    static int GetSongRating(Text song, DifficultMode difficulty, GameMode mode);               // 0: none as yet
    static bool SaveSongRating(Text song, DifficultMode difficulty, int rating, GameMode mode); // false: there's one as good

    // clang-format off
    KEY_FLAG(IsHighScoreConvertedToNew, SetHighScoreConvertedToNew, "IsConvertHighScoreOldToNew", 0) // those of weeks, to their ids

    // ---- rankings, and what the backend knows of the player. A new table, or another backend, begins with empty values.
    KEY_INT(GetPostedModeScore, SetPostedModeScore, Posted("Leaderboard", NameOf(mode)), 0, GameMode mode)
    KEY_INT(GetPostedPP, SetPostedPP, Posted("PostedPP_", GameConfig::PP_RANKING_TABLE_KEY, "_", song), 0, Text song)
    KEY_INT(GetPostedTotalPP, SetPostedTotalPP, Posted("PostedTotalPP_", GameConfig::PP_RANKING_TABLE_KEY), 0)
    KEY_TEXT(GetCachedSongPPList, SetCachedSongPPList, Here("ListSongPPCached_", table), "", Text table)
    KEY_TEXT(GetCachedTotalPPList, SetCachedTotalPPList, Here("ListTotalPPCached_", GameConfig::PP_RANKING_TABLE_KEY), "")
    KEY_TEXT(GetCachedPlayerPPList, SetCachedPlayerPPList, Join("listPlayerPP_", GameConfig::PP_RANKING_TABLE_KEY), "")
    KEY_INT(GetSeenPlace, SetSeenPlace, Here("SeenPlace_", board), 0, Text board) // the player's, when he last looked at it
    KEY_INT(GetCloudMaxPPOfSong, SetCloudMaxPPOfSong, Here("MaxPPOfSongCloud", GameConfig::PLAYER_INFO_TABLE_KEY), 0)
    KEY_INT(GetCloudTotalPPAllTime, SetCloudTotalPPAllTime, Here("ToTalPPAllTimeCloud", GameConfig::PLAYER_INFO_TABLE_KEY), 0)
    KEY_TEXT(GetCloudFavoriteSong, SetCloudFavoriteSong, Here("FavoriteSongCloud", GameConfig::PLAYER_INFO_TABLE_KEY), "")
    KEY_TEXT(GetPostedWho, SetPostedWho, Here("PostedWho"), "") // his name and face on all its boards
    KEY_TEXT(GetFormerId, SetFormerId, Here("FormerId"), "") // under which he still stands on boards, beside his present one
    KEY_FLAG(IsAvatarPosted, SetAvatarPosted, Here("AvatarPosted_", avatar), 0, Text avatar)
    KEY_FLAG(IsStatisticsFromPPInfo, SetStatisticsFromPPInfo, "IsGetDataPlayerStatisticsFromPPInfo", 0) // rebuilt once
    // clang-format on

private:
    static std::string Here(const auto&... key) { return BackendSettings::KeyHere(Join(key...)); }
    // By this player: a backup takes him along, and somebody else begins without it.
    static std::string Posted(const auto&... key) { return Here(key..., "_", Device::Id()); }
    static std::string PostedKey(GameMode mode, Text item) { return Posted("post_high_score_", NameOf(mode), "_", item); }
};
