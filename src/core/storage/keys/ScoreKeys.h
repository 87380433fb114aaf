#pragma once
#include "core/GameMode.h"
#include "core/config/BackendSettings.h"
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"
#include "engine/TypeName.h"
#include "engine/platform/Device.h"

// Best scores and ratings, and the player's places in the rankings.
class ScoreKeys {
public:
    using Text = const std::string&;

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
    STORED(bool, IsHighScoreConvertedToNew, SetHighScoreConvertedToNew, "IsConvertHighScoreOldToNew", false)

    // ---- rankings, and what the backend knows of the player. The values start empty for each new table and each backend.
    STORED(int, GetPostedModeScore, SetPostedModeScore, Posted("Leaderboard", NameOf(mode)), 0, GameMode mode)
    STORED(int, GetPostedPP, SetPostedPP, Posted("PostedPP_", GameConfig::PP_RANKING_TABLE_KEY, "_", song), 0, Text song)
    STORED(int, GetPostedTotalPP, SetPostedTotalPP, Posted("PostedTotalPP_", GameConfig::PP_RANKING_TABLE_KEY), 0)
    STORED(std::string, GetCachedSongPPList, SetCachedSongPPList, Here("ListSongPPCached_", table), "", Text table)
    STORED(std::string, GetCachedTotalPPList, SetCachedTotalPPList,
           Here("ListTotalPPCached_", GameConfig::PP_RANKING_TABLE_KEY), "")
    STORED(std::string, GetCachedPlayerPPList, SetCachedPlayerPPList,
           Join("listPlayerPP_", GameConfig::PP_RANKING_TABLE_KEY), "")
    STORED(int, GetSeenPlace, SetSeenPlace, Here("SeenPlace_", board), 0, Text board) // player's place when they last looked
    STORED(int, GetCloudMaxPPOfSong, SetCloudMaxPPOfSong, Here("MaxPPOfSongCloud", GameConfig::PLAYER_INFO_TABLE_KEY), 0)
    STORED(int, GetCloudTotalPPAllTime, SetCloudTotalPPAllTime,
           Here("ToTalPPAllTimeCloud", GameConfig::PLAYER_INFO_TABLE_KEY), 0)
    STORED(std::string, GetCloudFavoriteSong, SetCloudFavoriteSong,
           Here("FavoriteSongCloud", GameConfig::PLAYER_INFO_TABLE_KEY), "")
    // The player's name and picture, as all boards have them.
    STORED(std::string, GetPostedWho, SetPostedWho, Here("PostedWho"), "")
    STORED(std::string, GetFormerId, SetFormerId, Here("FormerId"), "") // an earlier id of the player that is still on boards
    STORED(bool, IsAvatarPosted, SetAvatarPosted, Here("AvatarPosted_", avatar), false, Text avatar)
    // The player's statistics have been rebuilt from the list of their PP, which happens once.
    STORED(bool, IsStatisticsFromPPInfo, SetStatisticsFromPPInfo, "IsGetDataPlayerStatisticsFromPPInfo", false)
    // clang-format on

private:
    static std::string Here(const auto&... key) { return BackendSettings::KeyHere(Join(key...)); }
    // A key for the present player. A restored backup brings another player id, for which nothing counts as posted.
    static std::string Posted(const auto&... key) { return Here(key..., "_", Device::Id()); }
    static StoredValue<int> PostedHighScore(GameMode mode, Text item) {
        return {Posted("post_high_score_", NameOf(mode), "_", item), 0};
    }
};
