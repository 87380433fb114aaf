#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/data/Result.h"
#include "songs/EventDataMaster.h"
#include "songs/Song.h"
#include "songs/WeekInfo.h"

// A catalogue of songs. One is built in; the content server may have a newer one, whose new songs have stages to download.
struct SongData {
    SongList listSong;                                // never empty
    std::vector<std::string> listNewSongsID;          // ids of songs; if empty, practice has no tab for new songs
    std::vector<std::string> listHotSongsID;          // songs that the game recommends after a play
    std::vector<WeekRelationship> weeksRelationships; // only for weeks that don't simply lead to the next one
    std::vector<EventDataMaster> eventDataMasters;
    std::vector<CloudAdsBanner> localAdsBanners;          // posters in the hub; those of open events are added to them
    std::string cloudSongDataUrl, cloudSongDataBackupUrl; // where a newer catalogue may be downloaded
    std::vector<std::string> mistakes; // found in the catalogue's text; songs and events with a mistake are left out

    void Describe(Fields& fields);

    // Doesn't load the songs' icons. Returns null and sets `error` if the text contains no usable song.
    static Asset<SongData> Parse(std::string_view text, std::string& error);

    // A catalogue from the content server is the record "SongData" in a bundle.
    static constexpr char ResourceCachedSongDataAssetPath[] = "Cached/SongData/cachedSongData";
    static constexpr char ResourceCachedSongDataAdsAssetPath[] = "Cached/SongDataAds/cachedSongDataAds";
    static Result CheckBundle(std::string_view bytes);          // may be called on any thread
    static Asset<SongData> LoadBundle(const std::string& file); // path in the data folder; null if the file can't be used

    SongList listSongOffline() const; // songs whose stages are on the device
    void ClearAllSongAssets() const;  // deletes all downloaded stages
    void ClearExpiredSongAssets() const;

    struct CharacterIconData {
        SongPicture icon;
        SongRef song; // the first song with this icon
    };
    std::vector<CharacterIconData> CharacterIconDatas() const;
    Asset<Sprite> GetCharacterIcon(const std::string& name) const; // the first icon if `name` is unknown
};
