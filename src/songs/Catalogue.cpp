/*
 * Loads the song catalogues at start, preferring a kept download over the built-in resource, and
 * derives from them the sorted song list, the weeks of open events and the date from which a song
 * counts as new. Wake only loads; Prepare builds the lists and has to run again whenever songData
 * is replaced. SongsOf and FindSongOf read what the last Prepare left, so they find nothing before
 * it. IsOutdated compares the event weeks remembered there with those open now.
 */
#include "songs/Catalogue.h"
#include "core/GameLog.h"
#include "core/LevelContext.h"
#include "core/config/GameConfig.h"
#include "core/storage/FileStorage.h"
#include "core/storage/ProfileStorage.h"
#include "engine/Resources.h"
#include "songs/SongLists.h"
#include <algorithm>

COMPONENT(Catalogue, Component);

static Asset<SongData> LoadIfThere(const std::string& path) {
    return Resources::Exists(path + ".json") ? Resources::Load<SongData>(path) : nullptr;
}

static Asset<SongData> LoadKept(const std::string& file) { // a catalogue that was downloaded earlier
    Asset<SongData> kept = SongData::LoadBundle(file);
    if (kept) kept->ClearExpiredSongAssets();
    return kept;
}

void Catalogue::Wake() {
    ins = this;
    songDataCharacterTest = LoadIfThere("SongDataCharacterTest");
    songDataAds = LoadIfThere("SongDataAds");
    if (ProfileStorage::IsCachedSongDataAdsOfThisVersion())
        if (Asset<SongData> kept = LoadKept(SongData::ResourceCachedSongDataAdsAssetPath)) UpdateSongDataAds(kept);
    if (ProfileStorage::IsCachedSongDataOfThisVersion()) songData = LoadKept(SongData::ResourceCachedSongDataAssetPath);
    // Reached with null if no download was kept for this version or its file didn't load.
    if (!songData) songData = Resources::Load<SongData>("SongData");
}

// The catalogue must not be null, since its songs are marked as ADS at once.
void Catalogue::UpdateSongDataAds(const Asset<SongData>& catalogue) {
    songDataAds = catalogue;
    for (auto& song : catalogue->listSong) song->songType = SongType::ADS;
}

void Catalogue::ClearAllCachedSongAssets() {
    for (auto& catalogue : {songData, songDataAds})
        if (catalogue) catalogue->ClearAllSongAssets();
    for (const char* file : {SongData::ResourceCachedSongDataAssetPath, SongData::ResourceCachedSongDataAdsAssetPath})
        FileStorage::Delete(file);
}

void Catalogue::Prepare() {
    listAllSong = SongLists::SortByMods(songData->listSong, GameConfig::LIST_MOD_ID_SORTED);
    SongLists::SetPrices(listAllSong);
    SongLists::NumberWeeks(listAllSong);
    eventService.events = songData->eventDataMasters;
    // Needs the events set above, and has to precede SongsOf below, which passes eventWeeks on.
    eventWeeks = eventService.GetActiveEventWeekIds();
    LevelContext::listSong.clear();
    for (auto& song : listAllSong) LevelContext::listSong.push_back({song->id, song->weekId, song->week});

    SongList newest = SongLists::Newest(SongsOf(GameMode::FreePlay), GameConfig::NUM_SONGS_NEW_IN_LIST);
    // The last of the newest songs sets the limit. Without songs there is no last one, so the
    // present time stands in.
    NewSongCreatedDate = newest.empty() ? DateTime::Now() : newest.back()->CreatedDate();
    GameLog::Log("Prepare list song done  new songs ", newest.size());
}

bool Catalogue::IsOutdated() const { return eventWeeks != eventService.GetActiveEventWeekIds(); }

SongList Catalogue::SongsOf(GameMode mode) const { return SongLists::OfMode(listAllSong, mode, eventWeeks); }

SongRef Catalogue::FindSongOf(const std::string& id) const {
    // An empty id fits nothing; otherwise it would find the first song whose modId or weekId is
    // empty.
    auto song = std::ranges::find_if(listAllSong, [&id](auto& s) { return !id.empty() && (s->modId == id || s->weekId == id); });
    return song == listAllSong.end() ? SongRef() : *song;
}

std::string Catalogue::GetSongAdsUrl(const Song& song) const {
    if (!song.songAdsUrl.empty()) return song.songAdsUrl;
    // Without an address of its own, a song borrows that of the first promoted song of its week
    // that has one.
    for (auto& other : songDataAds ? songDataAds->listSong : SongList())
        if (other->weekId == song.weekId && !other->songAdsUrl.empty()) return other->songAdsUrl;
    return GameConfig::DEFAULT_SONG_ADS_TARGET_URL;
}
