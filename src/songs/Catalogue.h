#pragma once
#include "engine/Component.h"
#include "songs/RegularEventManager.h"
#include "songs/SongData.h"

// All songs and events of the game, whichever game mode the player is in. Lives through all scenes.
class Catalogue : public Component {
public:
    inline static Ref<Catalogue> ins;

    Asset<SongData> songData, songDataAds, songDataCharacterTest; // any of them may be null; songDataAds: promoted songs
    SongList listAllSong;                                         // in the order of the menus
    DateTime NewSongCreatedDate;                                  // songs created on this day or later count as new
    RegularEventManager eventService;

    void Prepare();          // fills listAllSong, NewSongCreatedDate and eventService from songData
    bool IsOutdated() const; // an event has begun or ended since the last Prepare
    void UpdateSongDataAds(const Asset<SongData>& catalogue);
    void ClearAllCachedSongAssets(); // deletes all downloaded catalogues and stages

    SongList SongsOf(GameMode mode) const;             // without weeks that are reserved for an open event
    SongRef FindSongOf(const std::string& id) const;   // first song of the mod or week with this id; null: unknown id
    std::string GetSongAdsUrl(const Song& song) const; // address that a promoted song opens; may be empty

    void Wake() override;

private:
    std::vector<std::string> eventWeeks; // ids of the weeks that open events had at the last Prepare
};
