#pragma once
#include "core/LevelContext.h"
#include "core/storage/PrefsStorage.h"
#include "engine/data/DateTime.h"

// Who the player is, how far he has come in events, and how fresh his downloads are.
class ProfileStorage : public PrefsStorage {
public:
    // ---- who plays
    static constexpr char ANONYMOUS[] = "Anonymous"; // who has no name as yet
    static std::string GetPlayerName();
    static bool HasPlayerName();
    static void SetPlayerName(const std::string& name);
    static std::string GetAvatarId(); // of the chosen picture; empty for none
    static void SetAvatarId(const std::string& id);
    static std::string GetBackupDataId(); // whoever knows it can restore the player's backup; made when it is first asked for

    // ---- how many weeks of an event he has behind him
    static int GetCurrentWeekUnlock(const std::string& event = LevelContext::eventId);
    static void SetCurrentWeekUnlock(int week, const std::string& event = LevelContext::eventId);

    // ---- when downloads were stored, in local time
    static bool IsCachedSongDataExpired(); // the song catalogue
    static void SaveCachedSongDataTime(DateTime time);
    static bool IsCachedSongDataOfThisVersion(); // of the game; one that an earlier version has stored doesn't know the new songs
    static bool IsCachedSongDataAdsExpired();    // the catalogue of promoted songs
    static void SaveCachedSongDataAdsTime(DateTime time);
    static bool IsCachedSongDataAdsOfThisVersion();
    static bool IsSongAssetExpired(const std::string& song); // false where no time is known
    static void SaveSongAssetTime(const std::string& song, DateTime time);
    static void DeleteSongAssetTime(const std::string& song);
    static std::string GetSongAssetAddress(const std::string& file); // from which this stage map came
    static void SaveSongAssetAddress(const std::string& file, const std::string& address);
};
