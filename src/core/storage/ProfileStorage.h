#pragma once
#include "core/LevelContext.h"
#include "core/storage/StoredValue.h"

// The player's name and picture, their progress in events, and when catalogues and stage maps were downloaded.
class ProfileStorage {
public:
    // ---- who plays
    static constexpr char ANONYMOUS[] = "Anonymous"; // name of players who haven't chosen one
    STORED(std::string, GetPlayerName, SetPlayerName, "PlayerNameKey", ANONYMOUS)
    static bool HasPlayerName();
    STORED(std::string, GetAvatarId, SetAvatarId, "PlayerAvatarIdKey", "") // id of the chosen picture; empty: none
    static std::string GetBackupDataId(); // the code of the player's backup; a secret, since it is all that restoring needs

    // ---- how many weeks of an event the player has cleared
    static int GetCurrentWeekUnlock(const std::string& event = LevelContext::eventId);
    static void SetCurrentWeekUnlock(int week, const std::string& event = LevelContext::eventId);

    // ---- when the catalogue of songs was downloaded, in local time
    static bool IsCachedSongDataExpired();
    static void SaveCachedSongDataTime(DateTime time);
    static bool IsCachedSongDataOfThisVersion(); // false: an older game stored the catalogue, so new songs are missing

    // ---- when the catalogue of promoted songs was downloaded, in local time
    static bool IsCachedSongDataAdsExpired();
    static void SaveCachedSongDataAdsTime(DateTime time);
    static bool IsCachedSongDataAdsOfThisVersion(); // false: an older game stored the catalogue of promoted songs

    // ---- when a song's stage was downloaded, in local time
    static bool IsSongAssetExpired(const std::string& song); // false also if no time is stored
    static void SaveSongAssetTime(const std::string& song, DateTime time);
    static void DeleteSongAssetTime(const std::string& song);
    // The web address from which a stage's file came.
    STORED(std::string, GetSongAssetAddress, SaveSongAssetAddress, "SongAssetAddressKey_" + file, "", const std::string& file)
};
