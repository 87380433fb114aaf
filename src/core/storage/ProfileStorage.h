#pragma once
#include "core/storage/InUseSlot.h"
#include "core/storage/PrefsStorage.h"
#include "engine/data/DateTime.h"

// The player's profile: name and picture, what is in use on the stage, how far the story has come, how fresh the downloads are.
class ProfileStorage : public PrefsStorage {
public:
    // ---- what is in use on the stage, and whether the player has chosen it
    std::string GetInUseMapId() { return InUseSlot::MAP.InUse(); }
    std::string GetInUseNoteId() { return InUseSlot::NOTE.InUse(); }
    std::string GetInUseBoyfriendId() { return InUseSlot::BOYFRIEND.InUse(); } // the player's own character
    std::string GetInUseOpponentId() { return InUseSlot::OPPONENT.InUse(); }
    std::string GetInUseGirlfriendId() { return InUseSlot::GIRLFRIEND.InUse(); } // the one between the two
    std::string GetInUseHealthBarId() { return InUseSlot::HEALTH_BAR.InUse(); }
    std::string GetInUseTouchEffectId() { return InUseSlot::TOUCH_EFFECT.InUse(); }
    std::string GetInUseComboTextId() { return InUseSlot::COMBO_TEXT.InUse(); }
    std::string GetInUseCountdownId() { return InUseSlot::COUNTDOWN.InUse(); }
    bool HasCustomNote() { return InUseSlot::NOTE.IsCustom(); }
    bool HasCustomBoyfriend() { return InUseSlot::BOYFRIEND.IsCustom(); }
    bool HasCustomOpponent() { return InUseSlot::OPPONENT.IsCustom(); }
    bool HasCustomGirlfriend() { return InUseSlot::GIRLFRIEND.IsCustom(); }
    bool HasCustomHealthBar() { return InUseSlot::HEALTH_BAR.IsCustom(); }
    bool HasCustomTouchEffect() { return InUseSlot::TOUCH_EFFECT.IsCustom(); }
    bool HasCustomComboText() { return InUseSlot::COMBO_TEXT.IsCustom(); }
    bool HasCustomCountdown() { return InUseSlot::COUNTDOWN.IsCustom(); }
    void ClearInUseMap();
    void ClearInUseCharacters(); // of all three

    // ---- the furthest story week, by its number; each event has its own
    int GetCurrentWeekUnlock();
    void SetCurrentWeekUnlock(int week);
    int GetCurrentWeekUnlockNoteUp(); // of the story whose notes rise
    void SetCurrentWeekUnlockNoteUp(int week);
    static std::string CurrentWeekUnlockKey(const std::string& event);
    static std::string CurrentWeekUnlockNoteUpKey(const std::string& event);

    // ---- who plays
    static constexpr char ANONYMOUS[] = "Anonymous"; // who has no name as yet
    std::string GetPlayerName();
    bool HasPlayerName();
    void SetPlayerName(const std::string& name);
    std::string GetAvatarId(); // of the chosen picture; empty for none
    void SetAvatarId(const std::string& id);
    int GetAvatarNumber();
    void SetAvatarNumber(int number);
    std::string GetBackupDataId(); // whoever knows it can restore the player's backup; made when it is first asked for

    // ---- when downloads were stored, in local time
    bool IsCachedSongDataExpired(); // the song catalogue
    void SaveCachedSongDataTime(DateTime time);
    bool IsCachedSongDataOfThisVersion(); // of the game; one that an earlier version has stored doesn't know the new songs
    bool IsCachedSongDataAdsExpired();    // the catalogue of promoted songs
    void SaveCachedSongDataAdsTime(DateTime time);
    bool IsCachedSongDataAdsOfThisVersion();
    bool IsSongAssetExpired(const std::string& song); // false where no time is known
    void SaveSongAssetTime(const std::string& song, DateTime time);
    void DeleteSongAssetTime(const std::string& song);
    std::string GetSongAssetAddress(const std::string& file); // from which this stage map came
    void SaveSongAssetAddress(const std::string& file, const std::string& address);
};
