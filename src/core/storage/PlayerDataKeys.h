#pragma once
#include "core/GameMode.h"
#include "core/config/GameConfig.h"
#include "core/storage/BackupData.h"
#include "engine/Log.h"
#include "engine/data/DateTime.h"
#include "engine/data/Settings.h"
#include "engine/debug/Console.h"
#include <array>

// A row makes two functions, the one that reads a value and the one that writes it. Behind their names stand the key, what is
// read while nothing is stored, and what both functions take. A flag is stored as 1 or 0, and set from 1 upwards. A date that
// isn't stored, or can't be read, is the first of January of the year 1.
// clang-format off
#define INT(get, set, key, otherwise, ...) \
    static int get(__VA_ARGS__) { return Settings::GetInt(key, otherwise); } \
    static void set(__VA_ARGS__ __VA_OPT__(,) int value) { Store(key, value); }
#define FLAG(get, set, key, otherwise, ...) \
    static bool get(__VA_ARGS__) { return Settings::GetInt(key, otherwise) > 0; } \
    static void set(__VA_ARGS__ __VA_OPT__(,) bool value) { Store(key, value); }
#define TEXT(get, set, key, otherwise, ...) \
    static std::string get(__VA_ARGS__) { return Settings::GetText(key, otherwise); } \
    static void set(__VA_ARGS__ __VA_OPT__(,) Text value) { Store(key, value); }
#define DATE(get, set, key) \
    static DateTime get() { return DateTime::Parse(Settings::GetText(key)).value_or(DateTime()); } \
    static void set(DateTime value) { Store(key, value.Format("MM/dd/yyyy HH:mm:ss")); }

// The player's progress, and most of what else is stored of the player. Nothing is kept in memory: what is read comes out of the
// settings, and what changes is on the disk a moment later.
class PlayerDataKeys {
public:
    using Text = const std::string&;

    // For values that must not be lost. What changes in one frame is written together, so that a price is never paid without the
    // goods.
    static void Store(Text key, int value);
    static void Store(Text key, Text value);

    // ---- coins and rewards
    INT(GetPlayerCoin, SetPlayerCoin, "PlayerCoin", GameConfig::DEFAULT_PLAYER_COIN)
    static void AddPlayerCoin(int amount) { SetPlayerCoin(GetPlayerCoin() + amount); }
    static void SpendPlayerCoin(int amount) { SetPlayerCoin(GetPlayerCoin() - amount); } // also below 0: compare first
    INT(GetCoinAdsCountToday, SetCoinAdsCountToday, "NumTimeGetMoreCoinByAdsInDay", 0) // ads watched for coins
    DATE(GetLastTimeGetMoreCoin, SetLastTimeGetMoreCoin, "lastTimeGetMoreCoin")        // by an ad
    INT(GetAdAccumulateCount, SetAdAccumulateCount, "NumberAdAccumulateReward", 0)     // ads seen towards the next reward
    INT(GetAdAccumulateRewardCount, SetAdAccumulateRewardCount, "NumberTimeReceiveAdAccumulateReward", 0) // such rewards today
    DATE(GetLastTimeLoginAdAccumulate, SetLastTimeLoginAdAccumulate, "LastTimeLoginAdAccumulate")         // day of both counts
    DATE(GetLastTimeOutGame, SetLastTimeOutGame, "last_time_out_game") // when a banner was tapped that can earn a reward
    DATE(GetLastLoginTime, SetLastLoginTime, "last-time-login")        // day that the login bonuses counted last
    INT(GetLoginDay, SetLoginDay, Join("login-day-", bonus), 0, Text bonus) // days counted in this login bonus
    FLAG(IsLoginBonusRewardClaimed, SetLoginBonusRewardClaimed, Join("login-bonus-claimed-reward-", bonus, "-", day), 0,
         Text bonus, int day)
    FLAG(IsEventRewardReceived, SetEventRewardReceived, Join("EventRewardReceived-", event, "-", week), 0, Text event, Text week)
    INT(GetGachaItemCount, SetGachaItemCount, Join("gachaItem_", item), 0, Text item)
    static void AddGachaItemCount(Text item, int amount) { SetGachaItemCount(item, GetGachaItemCount(item) + amount); }
    FLAG(IsGachaShown, SetGachaShown, Join("show_gacha_", gacha), 0, Text gacha)

    // ---- songs, by mode and id. What older versions of the game stored under other keys counts as well.
    static bool IsSongUnlocked(GameMode mode, Text song, UnlockType unlockType = UnlockType::ALL);
    static void SetSongUnlocked(GameMode mode, Text song, bool isUnlocked);
    static int GetSongAdsWatched(GameMode mode, Text song); // towards unlocking it
    static void SetSongAdsWatched(GameMode mode, Text song, int count);
    static bool IsCharacterTestSongUnlocked(Text song, Text character);
    static void SetCharacterTestSongUnlocked(Text song, Text character, bool isUnlocked);
    static int GetCharacterTestSongAdsWatched(Text song, Text character);
    static void SetCharacterTestSongAdsWatched(Text song, Text character, int count);
    static std::string MakeLegacySongKey(GameMode mode, Text song); // the form of the id in keys of older versions
    FLAG(IsFavoriteSong, SetFavoriteSong, Join("favorite_song_", NameOf(mode), "_", song), 0, GameMode mode, Text song)
    FLAG(IsSongOptionOn, SetSongOption, Join("SongOption-", NameOf(mode), "-", song),
         GameConfig::UNLOCK_CUSTOM_SONG_OPTION_DEFAULT, GameMode mode, Text song) // its options can be changed
    INT(GetModPinStatus, SetModPinStatus, Join("ModPinStatus_", NameOf(mode), "_", mod), 0, GameMode mode, Text mod)
    INT(GetModPinnedIndex, SetModPinnedIndex, Join("ModPinnedIndex_", NameOf(mode)), 0, GameMode mode)
    TEXT(GetSongDataUrlDownloaded, SetSongDataUrlDownloaded, "SongDataUrlDownloaded", "") // where the song catalogue came from
    TEXT(GetSongDataAdsUrlDownloaded, SetSongDataAdsUrlDownloaded, "SongDataAdsUrlDownloaded", "") // and that of promoted songs

    // ---- scores. An item is a song, "mode-story" for a whole run, or "week-" with a week's id; an event's id stands before it.
    static int GetHighScore(GameMode mode, Text item);
    static bool SaveHighScore(GameMode mode, Text item, int score); // false: there's one as good
    static std::string MakeLegacyScoreKey(GameMode mode, Text item);
    static bool IsHighScorePosted(GameMode mode, Text item, int score); // it, or a better one, is on the leaderboard
    static void SetPostedHighScore(GameMode mode, Text item, int score);
    static int GetSongRating(Text song, DifficultMode difficulty, GameMode mode); // 0: none as yet
    static bool SaveSongRating(Text song, DifficultMode difficulty, int rating, GameMode mode); // false: there's one as good
    FLAG(IsHighScoreConvertedToNew, SetHighScoreConvertedToNew, "IsConvertHighScoreOldToNew", 0) // those of weeks, to their ids

    // ---- rankings, and what the backend knows of the player. A new table begins with empty values.
    TEXT(GetCachedSongPPList, SetCachedSongPPList, Join("ListSongPPCached_", table), "", Text table)
    static std::string GetCachedSongPPListOrDefault(Text table, Text otherwise);
    TEXT(GetCachedTotalPPList, SetCachedTotalPPList, Join("ListTotalPPCached_", GameConfig::PP_RANKING_TABLE_KEY), "")
    TEXT(GetCachedPlayerPPList, SetCachedPlayerPPList, Join("listPlayerPP_", GameConfig::PP_RANKING_TABLE_KEY), "")
    INT(GetCloudMaxPPOfSong, SetCloudMaxPPOfSong, Join("MaxPPOfSongCloud", GameConfig::PLAYER_INFO_TABLE_KEY), 0)
    INT(GetCloudTotalPPAllTime, SetCloudTotalPPAllTime, Join("ToTalPPAllTimeCloud", GameConfig::PLAYER_INFO_TABLE_KEY), 0)
    TEXT(GetCloudFavoriteSong, SetCloudFavoriteSong, Join("FavoriteSongCloud", GameConfig::PLAYER_INFO_TABLE_KEY), "")
    FLAG(IsStatisticsFromPPInfo, SetStatisticsFromPPInfo, "IsGetDataPlayerStatisticsFromPPInfo", 0) // rebuilt once

    // ---- weeks, characters and the rest of the stage. A prefix is that of an InUseSlot, or "SONG-".
    FLAG(IsWeekUnlocked, SetWeekUnlocked, Join("WeekUnlock-", week, "-", NameOf(mode)), 0, GameMode mode, Text week)
    FLAG(IsWeekCompleted, SetWeekCompleted, Join("WeekComplete-", week, "-", NameOf(mode)), 0, GameMode mode, Text week)
    FLAG(IsCharacterUnlocked, SetCharacterUnlocked, MakeCharacterUnlockKey(prefix, id), 0, Text prefix, Text id)
    static std::string MakeCharacterUnlockKey(Text prefix, Text id) { return Join(prefix, "UnlockCharacter", id); }
    FLAG(IsCharacterOwned, SetCharacterOwned, Join("unlock_char_", character), 0, Text character)
    static Colour GetNoteColor(Text note); // white until it is set
    static void SetNoteColor(Text note, Colour colour);
    static std::array<std::string, 3> GetNoteColorKeys(Text note); // of red, green and blue
    TEXT(GetCurrentGunId, SetCurrentGunId, "current_gun_id", GameConfig::DEFAULT_GUN_ID) // weapon of the shooting mode

    // ---- the player and the game
    INT(GetGamePlayCount, SetGamePlayCount, "number_time_play_game", 0) // how often the game was started
    static void IncrementGamePlayCount() { SetGamePlayCount(GetGamePlayCount() + 1); }
    INT(GetSongPlayCount, SetSongPlayCount, "number_time_play_song", 0)
    static void IncrementSongPlayCount() { SetSongPlayCount(GetSongPlayCount() + 1); }
    static int GetPlayerExp() { return Settings::GetInt("player_exp"); }
    TEXT(GetCountryCode, SetCountryCode, "country_code", "")
    INT(GetCurrentLocalAvatarId, SetCurrentLocalAvatarId, "CurrentLocalAvatarId", 0) // of the next picture to upload
    FLAG(IsPlayRandomMusic, SetPlayRandomMusic, "IsPlayRandomMusic", 0)              // in the music player
    INT(GetRepeatMusicType, SetRepeatMusicType, "PlayRepeatMusicType", 2)            // of the music player
    FLAG(IsAdjustLatencyDialogShown, SetAdjustLatencyDialogShown, "is-show-dialog-adjust-latency-audio", 0)
    DATE(GetLastTimeShowRateGame, SetLastTimeShowRateGame, "last_time_show_rate_game") // when the player was asked for a review
    static bool IsAppVersionLogged(); // false once for each new version
    static std::vector<BackupData> GetBackupData();

    // ---- for testers. The settings screen stores their choices; the game always takes the remote values and the configured
    // addresses.
    static std::int64_t GetDebugOffsetTime(); // of the game's clock, in ticks
    static void SetDebugOffsetTime(std::int64_t ticks);
    static bool IsRemoteConfigEnabled() { return true; }
    static bool IsSongDataRemoteEnabled() { return true; }
    static bool IsCharacterCloudUrlRemoteEnabled() { return true; }
    static std::string GetDebugSongDataUrl() { return {}; }
    static std::string GetDebugSongDataBackupUrl() { return {}; }
    static void SetRemoteConfigEnabled(bool isOn) { Store("is_enable_remote_config", isOn); }
    static void SetSongDataRemoteEnabled(bool isOn) { Store("IsEnableRemoteConfig_ENABLE_TO_LOAD_SONG_DATA", isOn); }
    static void SetCharacterCloudUrlRemoteEnabled(bool isOn) { Store("IsEnableRemoteConfig_CHARACTER_CLOUD_URL", isOn); }
    static void SetDebugSongDataUrl(Text url) { Store("DEBUG_SONGDATAURL", url); }

    // ---- of this run alone
    inline static bool& isDebugMode = Console::isAllowed; // one flag: who may open the console is in debug mode
    inline static bool isFirstOpenInSession = true;       // until the start screen has been seen
    inline static bool isPlayingTutorial = false;         // a new player is sent into it; the battle clears it
    inline static bool isFreeReplayUsed = false;
    inline static bool isLoginBonusShown = false;
};
// clang-format on

#undef INT
#undef FLAG
#undef TEXT
#undef DATE
