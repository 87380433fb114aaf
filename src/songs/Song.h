#pragma once
#include "core/GameMode.h"
#include "engine/data/DateTime.h"
#include "songs/SongUrlCollection.h"
#include <memory>

struct Song;
struct Sprite;

// A picture that the catalogue names. Players can take that of a character for themselves; then its name is stored.
struct SongPicture {
    std::string name;
    Asset<Sprite> sprite; // is loaded with the catalogue

    operator const Asset<Sprite>&() const { return sprite; }
};
template <> struct Kind<SongPicture> {
    static void Read(SongPicture& field, Value value, FieldReader& reader) { Kind<std::string>::Read(field.name, value, reader); }
};

// All lists, records and routines share the songs of the catalogue. The use of one that is none is logged, like that of a Ref.
struct SongRef : std::shared_ptr<Song> {
    SongRef(std::shared_ptr<Song> song = nullptr) : shared_ptr(std::move(song)) {}
    Song* operator->() const {
        if (!get()) throw NoneError("Song");
        return get();
    }
    Song& operator*() const { return *operator->(); }
};
using SongList = std::vector<SongRef>;

enum class SongType : int { NORMAL, ADS }; // ADS: promotes another game, and leads there

// A song of the catalogue: what it is called, where its files lie, and what it costs.
struct Song {
    static constexpr char TutorialId[] = "tutorial";

    std::string id;     // names the stage map, and is part of the key of all that is stored for the song
    std::string fileId; // of the audio and chart files, where it isn't the id
    std::string songName, singer;
    std::string weekId, modId, modName;           // a mod is a pack of songs
    int week = 1;                                 // its number, counted when the lists are prepared
    SongPicture myCharacterIcon, opCharacterIcon; // of the player's character and of the opponent
    SongPicture disc;                             // of the song itself; need not be there
    std::string createdDate;
    int bpm = 0, maxPP = 0, specialMaxPPBonus = 0; // maxPP: its tens say how hard it is; 0: is estimated

    // ---- how it is played
    float speedMultipleEasy = 1, speedMultiple = 1, speedMultipleHard = 1, speedMultipleHell = 1; // of the notes
    float startTime = 0, endTime = 0; // seconds of the audio; 0: its own end
    bool hasVocal = true;             // in a track of its own
    bool hasOpponent = true;          // who sings, too; else all notes are the player's
    bool isDataSwap = false;          // the sides of the chart are swapped
    bool hasNoteUpMode = true, isFreePlayOnly = false;
    bool isSelectBackground = true; // its stage can be chosen for other songs

    // ---- what it earns and costs
    int numCoinBonusEasy = -1, numCoinBonusNormal = -1, numCoinBonusHard = -1, numCoinBonusHell = -1; // -1: as configured
    UnlockType unlockType = UnlockType::BY_ADS;
    int NumCoinUnlockRuntime = -1; // the price, found when the lists are prepared; -1: as configured
    bool unlock = false;           // without any condition
    bool IsOnline = false;         // costs so many rewarded ads, whatever is configured
    int costAds = 0;
    SongType songType = SongType::NORMAL;
    std::string songAdsUrl; // where a promoted song leads

    // ---- what is downloaded
    bool isIncludeInBuild = true; // the stage map comes with the game
    SongUrlCollection songUrlCollection;
    float bundleFileSize = 0;           // megabytes, where they are known
    std::string StartAnimationPrefabId; // comes with the stage map
    std::string musicPreviewAssetUrl, musicPreviewAssetBackupUrl;

    void Describe(Fields& fields);
    const Asset<Sprite>& Picture() const { return disc.sprite ? disc : opCharacterIcon; }
    SongRef Copy() const; // for an event or a custom play, which can give it another week. It earns and costs what songs do

    // ---- files. Where no difficulty is given, the one that is chosen now counts.
    std::string GetFileIdOrId() const { return fileId.empty() ? id : fileId; }
    std::string GetVoicesAudioName() const { return GetFileIdOrId() + (hasVocal ? "_Voices" : ""); }
    std::string GetInstrumentalAudioName() const { return GetFileIdOrId() + (hasVocal ? "_Inst" : ""); }
    std::string GetMapName() const; // of the stage map, without its folder
    std::string AssetUrl() const;
    std::string BackupAssetUrl() const;
    std::string GetCachedAssetPath(DifficultMode difficulty) const; // in the data folder
    bool NeedToDownloadAsset() const;                               // there is a map to be downloaded, whether it is here or not
    bool HasCachedAsset() const;                                    // and it is here
    bool IsOnDevice() const { return isIncludeInBuild || HasCachedAsset(); }
    void ClearCachedAssets() const;
    bool IsAssetExpired() const;
    std::string MusicPreviewAssetUrl() const; // on the server that the player prefers; empty when there is none

    // ---- rules
    float GetSpeedMultiple(DifficultMode difficulty) const;
    int GetCoinBonus(DifficultMode difficulty) const;
    int GetNumCoinUnlock() const;
    bool IsUnlocked(GameMode mode) const; // also when it never had to be
    void UnlockFor(GameMode mode) const;  // for good, and counts it
    bool IsSwapCharacterUnlocked() const; // the opponent can be played
    void UnlockSwapCharacter() const;
    bool IsNoteUpUnlocked(GameMode mode) const;
    void UnlockNoteUp(GameMode mode) const;

    DateTime CreatedDate() const; // where none can be read, the first day there is
    bool IsNew() const;
    std::string ModOrWeekId() const { return modId.empty() ? weekId : modId; }
    std::string SingerNames() const; // for searches: as the catalogue writes him, and as the player reads him
    std::string PackId() const;      // the mod; where the song doesn't say it, the first part of its id may
    void LogInfo() const;
};
