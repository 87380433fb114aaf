#pragma once
#include "core/GameMode.h"
#include "engine/data/DateTime.h"
#include "songs/SongUrlCollection.h"

struct Sprite;

enum class SongType : int { NORMAL, ADS }; // ADS: of the catalogue of promoted songs

// A song of the catalogue: what it is called, where its files lie, and what it costs. All lists hold the same records.
struct Song {
    static constexpr char TutorialId[] = "tutorial";

    std::string id;     // names the stage map, and is part of the key of all that is stored for the song
    std::string fileId; // of the audio and chart files, where it isn't the id
    std::string songName, singer, songNameUnicode, singerUnicode;
    std::string weekId, modId, modName; // a mod is a pack of songs
    int week = 1;                       // counted when the lists are prepared
    float speedMultipleEasy = 1, speedMultiple = 1, speedMultipleHard = 1,
          speedMultipleHell = 1; // of the notes; the second: normal
    int numCoinBonusEasy = -1, numCoinBonusNormal = -1, numCoinBonusHard = -1, numCoinBonusHell = -1; // -1: as configured
    bool hasVocal = true;                                                                             // a voice track of its own
    Asset<Sprite> myCharacterIcon, opCharacterIcon, modIcon;
    bool isDataSwap = false;        // the sides of the chart are swapped
    bool isSelectBackground = true; // its stage can be chosen for other songs
    bool isIncludeInBuild = true;   // the stage map comes with the game; else it is downloaded
    bool hasNoteUpMode = true, isFreePlayOnly = false;
    float startTime = 0, endTime = 0; // seconds of the audio; 0: its own end
    UnlockType unlockType = UnlockType::BY_ADS;
    int numCoinUnlock = -1, NumCoinUnlockRuntime = -1; // what the catalogue says, and the price in use; -1: as configured
    SongType songType = SongType::NORMAL;
    std::string songAdsUrl; // is opened for a promoted song
    bool unlock = false;    // without any condition
    bool IsOnline = false, hasSongData = true;
    int costAds = 0; // rewarded ads that an online song costs
    std::string musicPreviewAssetUrl, musicPreviewAssetBackupUrl;
    std::shared_ptr<SongUrlCollection> songUrlCollection = std::make_shared<SongUrlCollection>();
    std::string StartAnimationPrefabId; // of a start animation that is downloaded
    float bundleFileSize = 0;           // megabytes
    std::string createdDate;
    int specialMaxPPBonus = 0, maxPP = 0, bpm = 0;

    void Describe(Fields& fields);

    // ---- files. The operations without a difficulty take the one that is chosen now.
    std::string GetFileIdOrId() const { return fileId.empty() ? id : fileId; }
    std::string GetVoicesAudioName() const { return GetFileIdOrId() + (hasVocal ? "_Voices" : ""); }
    std::string GetInstrumentalAudioName() const { return GetFileIdOrId() + (hasVocal ? "_Inst" : ""); }
    std::string GetMapName() const; // of the stage map, without its folder
    std::string AssetUrl() const, BackupAssetUrl() const;
    bool NeedToDownloadAsset() const, NeedToAddDownloadLink() const;
    bool HasCachedAsset() const;
    std::string GetCachedAssetPath(DifficultMode difficulty) const; // in the data folder
    std::string GetStreamingMapUrl(DifficultMode difficulty) const;
    void ClearCachedAssets() const;
    bool IsAssetExpired() const;
    std::string MusicPreviewAssetUrl() const;

    // ---- play
    float GetSpeedMultiple(DifficultMode difficulty) const;
    int GetCoinBonus(DifficultMode difficulty) const;
    int GetNumCoinUnlock() const;
    bool IsSwapCharacterUnlocked() const; // the opponent can be played
    void UnlockSwapCharacter() const;
    bool IsNoteUpUnlocked(GameMode mode) const;
    void UnlockNoteUp(GameMode mode) const;

    DateTime CreatedDate() const;
    bool IsNew() const;
    std::string ModOrWeekId() const { return modId.empty() ? weekId : modId; }
    std::string BuildLabel() const;
    void LogInfo() const;
};
using SongRef = std::shared_ptr<Song>; // lists, records and routines share the catalogue's
