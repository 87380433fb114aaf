#pragma once
#include "core/GameMode.h"
#include "engine/data/DateTime.h"
#include "songs/SongUrlCollection.h"
#include <memory>

struct Song;
struct Sprite;

// A picture that the catalogue names. If a player takes a character's picture as their avatar, its name is stored.
struct SongPicture {
    std::string name;
    Asset<Sprite> sprite; // loaded together with the catalogue

    operator const Asset<Sprite>&() const { return sprite; }
};
template <> struct FieldKind<SongPicture> {
    static void Read(SongPicture& field, Value value, FieldReader& reader) {
        FieldKind<std::string>::Read(field.name, value, reader);
    }
};

// A shared pointer to a song of the catalogue. Using a null one is logged as an error instead of crashing, as with Ref.
struct SongRef : std::shared_ptr<Song> {
    SongRef(std::shared_ptr<Song> song = nullptr) : shared_ptr(std::move(song)) {}
    Song* operator->() const {
        if (!get()) throw NoneError("Song");
        return get();
    }
    Song& operator*() const { return *operator->(); }
};
using SongList = std::vector<SongRef>;

enum class SongType : int { NORMAL, ADS }; // ADS: promotes another game, and opens its address

// A song of the catalogue: what it is called, where its files lie, and what it costs.
struct Song {
    static constexpr char TutorialId[] = "tutorial";

    std::string id;     // names the stage map, and is part of the keys under which the song's scores and unlocks are stored
    std::string fileId; // names the audio and chart files; empty: the id names them
    std::string songName, singer;
    std::string weekId, modId, modName;           // a mod is a pack of weeks
    int week = 1;                                 // number of the week, counted when the song lists are made
    SongPicture myCharacterIcon, opCharacterIcon; // pictures of the player's character and of the opponent
    SongPicture disc;                             // picture of the song itself; may be missing
    std::string createdDate;
    int bpm = 0, maxPP = 0, specialMaxPPBonus = 0; // maxPP: the most PP for a play, a tenth is shown as difficulty; 0: estimated

    // ---- how it is played
    float speedMultipleEasy = 1, speedMultiple = 1, speedMultipleHard = 1, speedMultipleHell = 1; // factors for the notes' speed
    float startTime = 0, endTime = 0; // seconds of the audio; endTime 0: the audio's end
    bool hasVocal = true;             // the voices have an audio track of their own
    bool hasOpponent = true;          // false: nobody but the player sings
    bool isDataSwap = false;          // the chart gives the player's notes to the opponent, and the other way round
    bool hasNoteUpMode = true, isFreePlayOnly = false;
    bool isSelectBackground = true; // the player can choose this song's stage for other songs

    // ---- what it earns and costs
    int numCoinBonusEasy = -1, numCoinBonusNormal = -1, numCoinBonusHard = -1, numCoinBonusHell = -1; // -1: as configured
    UnlockType unlockType = UnlockType::BY_ADS;
    int NumCoinUnlockRuntime = -1; // price in coins, set when the song lists are made; -1: as configured
    bool unlock = false;           // open from the start
    bool IsOnline = false;         // costs `costAds` rewarded ads, whatever is configured
    int costAds = 0;
    SongType songType = SongType::NORMAL;
    std::string songAdsUrl; // address that a promoted song opens

    // ---- what is downloaded
    bool isIncludeInBuild = true; // the stage map is built in, so nothing has to be downloaded
    SongUrlCollection songUrlCollection;
    float bundleFileSize = 0;           // megabytes of the download; 0: unknown
    std::string StartAnimationPrefabId; // animation before the song: a template in the stage map's bundle
    std::string musicPreviewAssetUrl, musicPreviewAssetBackupUrl;

    void Describe(Fields& fields);
    const Asset<Sprite>& Picture() const { return disc.sprite ? disc : opCharacterIcon; }
    SongRef Copy() const; // a copy whose week can differ, for events and custom plays; its price and rewards are the usual ones

    // ---- files. Functions without a parameter for the difficulty use the one that is chosen now.
    std::string GetFileIdOrId() const { return fileId.empty() ? id : fileId; }
    std::string GetVoicesAudioName() const { return GetFileIdOrId() + (hasVocal ? "_Voices" : ""); }
    std::string GetInstrumentalAudioName() const { return GetFileIdOrId() + (hasVocal ? "_Inst" : ""); }
    std::string GetMapName() const; // name of the stage map, without its folder
    std::string AssetUrl() const;
    std::string BackupAssetUrl() const;
    std::string GetCachedAssetPath() const; // where a downloaded stage map lies in the data folder
    std::string GetCachedAssetPath(DifficultMode difficulty) const;
    bool NeedToDownloadAsset() const; // the stage map isn't built in; true also after its download
    bool HasCachedAsset() const;      // the stage map has been downloaded
    bool IsOnDevice() const { return isIncludeInBuild || HasCachedAsset(); }
    void ClearCachedAssets() const;
    bool IsAssetExpired() const;
    std::string MusicPreviewAssetUrl() const; // address on the server that the player prefers; empty: there is no preview

    // ---- rules
    float GetSpeedMultiple(DifficultMode difficulty) const;
    int GetCoinBonus(DifficultMode difficulty, const CoinTable& usual) const; // usual: for songs without a number of their own
    int GetNumCoinUnlock() const;
    bool IsUnlocked(GameMode mode) const; // true also for songs that are open from the start
    void UnlockFor(GameMode mode) const;  // unlocks the song permanently, and raises the number of unlocked songs
    bool IsSwapCharacterUnlocked() const; // the player may sing the opponent's notes
    void UnlockSwapCharacter() const;
    bool IsNoteUpUnlocked(GameMode mode) const;
    void UnlockNoteUp(GameMode mode) const;

    DateTime CreatedDate() const; // January 1 of the year 1 if createdDate can't be read
    bool IsNew() const;
    std::string ModOrWeekId() const { return modId.empty() ? weekId : modId; }
    std::string SingerNames() const; // for searches: the singer's name in the catalogue, and its translation
    std::string PackId() const;      // the modId; if empty, the part of the id before the first "_", or else the weekId
    void LogInfo() const;
};
