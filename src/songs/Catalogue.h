#pragma once
#include "engine/Component.h"
#include "songs/RegularEventManager.h"
#include "songs/SongData.h"

// Which songs and events there are, whatever the player does with them. It stays over all scenes.
class Catalogue : public Component {
public:
    inline static Ref<Catalogue> ins;

    Asset<SongData> songData, songDataAds, songDataCharacterTest; // the last two may be missing
    SongList listAllSong;                                         // in the order of the menus
    DateTime NewSongCreatedDate;                                  // from this day on a song is new
    RegularEventManager eventService;

    void Prepare();          // all of these anew, from songData
    bool IsOutdated() const; // an event has begun or ended since then
    void UpdateSongDataAds(const Asset<SongData>& catalogue);
    void ClearAllCachedSongAssets(); // deletes all that was downloaded

    SongList SongsOf(GameMode mode) const;             // without the weeks that an open event has to itself
    SongRef FindSongOf(const std::string& id) const;   // the first of a pack or a week; none: there is no such
    std::string GetSongAdsUrl(const Song& song) const; // where a promoted one leads; empty: nowhere

    void Wake() override;

private:
    std::vector<std::string> eventWeeks;
};
