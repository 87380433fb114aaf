#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/data/Result.h"
#include "songs/EventDataMaster.h"
#include "songs/Song.h"
#include "songs/WeekInfo.h"

// A catalogue of songs. One comes with the game; the content server may have a newer one, and with it songs whose stages are
// downloaded.
struct SongData {
    SongList listSong;                                       // never empty
    std::vector<std::string> listNewSongsID, listHotSongsID; // those that the menus show as new, and those that they recommend
    std::vector<WeekRelationship> weeksRelationships;        // of weeks that lead elsewhere than to the next one
    std::vector<EventDataMaster> eventDataMasters;
    std::vector<CloudAdsBanner> localAdsBanners;          // posters in the hub for some of them
    std::string cloudSongDataUrl, cloudSongDataBackupUrl; // of a newer one
    std::vector<std::string> mistakes;                    // in its text. The song or event that has one is left out

    void Describe(Fields& fields);

    // None, and why, where the text has no song that can be had. Their icons aren't loaded.
    static Asset<SongData> Parse(std::string_view text, std::string& error);

    // The content server sends a catalogue as "SongData" in a bundle.
    static constexpr char ResourceCachedSongDataAssetPath[] = "Cached/SongData/cachedSongData";
    static constexpr char ResourceCachedSongDataAdsAssetPath[] = "Cached/SongDataAds/cachedSongDataAds";
    static Result CheckBundle(std::string_view bytes);          // on any thread
    static Asset<SongData> LoadBundle(const std::string& file); // of the data folder; none when it can't be had

    SongList listSongOffline() const; // those on the device
    void ClearAllSongAssets() const;  // deletes what was downloaded for them
    void ClearExpiredSongAssets() const;

    struct CharacterIconData {
        SongPicture icon;
        SongRef song; // the first one that has it
    };
    std::vector<CharacterIconData> CharacterIconDatas() const;
    Asset<Sprite> GetCharacterIcon(const std::string& name) const; // the first one where there is no such
};
