#pragma once
#include "core/GameMode.h"
#include "core/config/BackendSettings.h"
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"
#include "engine/TypeName.h"
#include "engine/platform/Device.h"

// Best scores and ratings, performance points (PP), and what the backend knows of them.
class ScoreKeys {
public:
    using Id = const std::string&;

    // ---- best scores. `item` is the id of a song, "mode-story" for all songs of a story in a row, or "week-" and the id of a
    // week. In an event, the event's id comes before it.
    static int GetHighScore(GameMode mode, Id item);
    static bool SaveHighScore(GameMode mode, Id item, int score); // false: the stored score is as good or better
    static std::string MakeLegacyScoreKey(GameMode mode, Id item);

    // ---- ratings
    static int GetSongRating(Id song, DifficultMode difficulty, GameMode mode);               // 0: not rated yet
    static bool SaveSongRating(Id song, DifficultMode difficulty, int rating, GameMode mode); // false: not better than stored

    // clang-format off
    // The player's best songs by PP, as JSON.
    STORED(std::string, GetCachedPlayerPPList, SetCachedPlayerPPList, Join("listPlayerPP_", GameConfig::PP_RANKING_TABLE_KEY), "")

    // ---- data from older versions of the game that was converted once
    // SongSeries::ConvertHighScoreOldToNew has run.
    STORED(bool, IsHighScoreConvertedToNew, SetHighScoreConvertedToNew, "IsConvertHighScoreOldToNew", false)
    // The player's statistics were rebuilt from the list of their best songs.
    STORED(bool, IsStatisticsFromPPInfo, SetStatisticsFromPPInfo, "IsGetDataPlayerStatisticsFromPPInfo", false)

    // ---- what the backend has. Another backend starts without these values.
    // The best score of a song that was posted. `item` is the song's id, in an event with the event's id before it.
    STORED(int, GetPostedHighScore, SetPostedHighScore, PlayerKey("post_high_score_", NameOf(mode), "_", item),
           0, GameMode mode, Id item)
    static bool IsHighScorePosted(GameMode mode, Id item, int score) { return GetPostedHighScore(mode, item) >= score; }
    STORED(int, GetPostedModeScore, SetPostedModeScore, PlayerKey("Leaderboard", NameOf(mode)), 0, GameMode mode)
    STORED(int, GetPostedPP, SetPostedPP, PlayerKey("PostedPP_", GameConfig::PP_RANKING_TABLE_KEY, "_", song), 0, Id song)
    STORED(int, GetPostedTotalPP, SetPostedTotalPP, PlayerKey("PostedTotalPP_", GameConfig::PP_RANKING_TABLE_KEY), 0)
    // The name and picture that the player has on all boards, packed by LeaderboardPlayer::UserKey.
    STORED(std::string, GetPostedWho, SetPostedWho, BackendKey("PostedWho"), "")
    STORED(std::string, GetFormerId, SetFormerId, BackendKey("FormerId"), "") // an earlier id of the player, still on boards
    STORED(bool, IsAvatarPosted, SetAvatarPosted, BackendKey("AvatarPosted_", avatar), false, Id avatar)
    // The player's best song by PP, all their PP, and their favourite song, as other players see them.
    STORED(int, GetCloudMaxPPOfSong, SetCloudMaxPPOfSong, BackendKey("MaxPPOfSongCloud", GameConfig::PLAYER_INFO_TABLE_KEY), 0)
    STORED(int, GetCloudTotalPPAllTime, SetCloudTotalPPAllTime,
           BackendKey("ToTalPPAllTimeCloud", GameConfig::PLAYER_INFO_TABLE_KEY), 0)
    STORED(std::string, GetCloudFavoriteSong, SetCloudFavoriteSong,
           BackendKey("FavoriteSongCloud", GameConfig::PLAYER_INFO_TABLE_KEY), "")

    // ---- boards as they were last received, as JSON, and what the player has seen of them
    STORED(std::string, GetCachedSongPPList, SetCachedSongPPList, BackendKey("ListSongPPCached_", player), "", Id player)
    STORED(std::string, GetCachedTotalPPList, SetCachedTotalPPList,
           BackendKey("ListTotalPPCached_", GameConfig::PP_RANKING_TABLE_KEY), "")
    STORED(int, GetSeenPlace, SetSeenPlace, BackendKey("SeenPlace_", board), 0, Id board) // the player's place at their last look
    // clang-format on

private:
    static std::string BackendKey(const auto&... key) { return BackendSettings::KeyForBackend(Join(key...)); }
    // A key for the present player on the present backend. A restored backup brings another player id, for which nothing counts
    // as posted.
    static std::string PlayerKey(const auto&... key) { return BackendKey(key..., "_", Device::Id()); }
};
