#pragma once
#include "core/config/BackendSettings.h"
#include "core/config/GameConfig.h"
#include "core/storage/keys/StoredKeys.h"
#include "engine/TypeName.h"
#include "engine/platform/Device.h"

// Best scores and ratings, and the player's places in the rankings.
class ScoreKeys : public StoredKeys {
public:
    // ---- `item` is a song's id, "mode-story" for a series of its songs, or "week-WEEK"; in an event, the event's id comes
    // before it.
    static int GetHighScore(GameMode mode, Text item);
    static bool SaveHighScore(GameMode mode, Text item, int score); // false: the stored score is as good or better
    static std::string MakeLegacyScoreKey(GameMode mode, Text item);
    static bool IsHighScorePosted(GameMode mode, Text item, int score); // this score or a better one is on the leaderboard
    static void SetPostedHighScore(GameMode mode, Text item, int score);
    static int GetSongRating(Text song, DifficultMode difficulty, GameMode mode);               // 0: not rated yet
    static bool SaveSongRating(Text song, DifficultMode difficulty, int rating, GameMode mode); // false: not better than stored

    // clang-format off
    // SongSeries::ConvertHighScoreOldToNew has run.
    KEY_FLAG(IsHighScoreConvertedToNew, SetHighScoreConvertedToNew, "IsConvertHighScoreOldToNew", 0)

    // ---- rankings, and what the backend knows of the player. The values start empty for each new table and each backend.
    KEY_INT(GetPostedModeScore, SetPostedModeScore, Posted("Leaderboard", NameOf(mode)), 0, GameMode mode)
    KEY_INT(GetPostedPP, SetPostedPP, Posted("PostedPP_", GameConfig::PP_RANKING_TABLE_KEY, "_", song), 0, Text song)
    KEY_INT(GetPostedTotalPP, SetPostedTotalPP, Posted("PostedTotalPP_", GameConfig::PP_RANKING_TABLE_KEY), 0)
    KEY_TEXT(GetCachedSongPPList, SetCachedSongPPList, Here("ListSongPPCached_", table), "", Text table)
    KEY_TEXT(GetCachedTotalPPList, SetCachedTotalPPList, Here("ListTotalPPCached_", GameConfig::PP_RANKING_TABLE_KEY), "")
    KEY_TEXT(GetCachedPlayerPPList, SetCachedPlayerPPList, Join("listPlayerPP_", GameConfig::PP_RANKING_TABLE_KEY), "")
    KEY_INT(GetSeenPlace, SetSeenPlace, Here("SeenPlace_", board), 0, Text board) // player's place when they last looked
    KEY_INT(GetCloudMaxPPOfSong, SetCloudMaxPPOfSong, Here("MaxPPOfSongCloud", GameConfig::PLAYER_INFO_TABLE_KEY), 0)
    KEY_INT(GetCloudTotalPPAllTime, SetCloudTotalPPAllTime, Here("ToTalPPAllTimeCloud", GameConfig::PLAYER_INFO_TABLE_KEY), 0)
    KEY_TEXT(GetCloudFavoriteSong, SetCloudFavoriteSong, Here("FavoriteSongCloud", GameConfig::PLAYER_INFO_TABLE_KEY), "")
    KEY_TEXT(GetPostedWho, SetPostedWho, Here("PostedWho"), "") // the player's name and picture, as all boards have them
    KEY_TEXT(GetFormerId, SetFormerId, Here("FormerId"), "") // an earlier id of the player that is still on boards
    KEY_FLAG(IsAvatarPosted, SetAvatarPosted, Here("AvatarPosted_", avatar), 0, Text avatar)
    // The player's statistics have been rebuilt from the list of their PP, which happens once.
    KEY_FLAG(IsStatisticsFromPPInfo, SetStatisticsFromPPInfo, "IsGetDataPlayerStatisticsFromPPInfo", 0)
    // clang-format on

private:
    static std::string Here(const auto&... key) { return BackendSettings::KeyHere(Join(key...)); }
    // A key for the present player. A restored backup brings another player id, for which nothing counts as posted.
    static std::string Posted(const auto&... key) { return Here(key..., "_", Device::Id()); }
    static std::string PostedKey(GameMode mode, Text item) { return Posted("post_high_score_", NameOf(mode), "_", item); }
};
