#include "songs/SongLists.h"
#include "core/config/GameConfig.h"
#include "core/storage/IdList.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Random.h"
#include "songs/EventDataMaster.h"
#include <algorithm>
#include <map>

static bool Holds(const auto& list, const auto& item) { return std::ranges::find(list, item) != list.end(); }

// By a key; where it is the same, in the order that they have.
template <class Less = std::less<>> static SongList Sorted(const SongList& songs, auto keyOf) {
    std::multimap<decltype(keyOf(songs[0])), SongRef, Less> byKey;
    for (auto& song : songs) byKey.emplace(keyOf(song), song);
    SongList sorted;
    for (auto& [key, song] : byKey) sorted.push_back(song);
    return sorted;
}

// ---- all songs
SongList SongLists::SortByMods(const SongList& songs, const std::string& mods) {
    std::vector<std::string> order = IdList::Split(mods);
    return Sorted(songs, [&order](auto& song) { return std::ranges::find(order, song->ModOrWeekId()); });
}

void SongLists::CountWeeks(const SongList& songs) {
    int week = -1;
    std::string id;
    for (auto& song : songs) {
        if (song->weekId != id) week++;
        id = song->weekId;
        song->week = week;
    }
}

void SongLists::SetPrices(const SongList& songs) {
    bool hasCoins = GameConfig::IS_COIN_SYSTEM_ENABLED > 0;
    for (auto& song : songs)
        if (!hasCoins && song->unlockType == UnlockType::BY_COIN) song->unlockType = UnlockType::BY_ADS;
    int each = GameConfig::NUM_SONG_BEFORE_SONG_MUST_UNLOCK_BY_COIN;
    if (!hasCoins || each <= 0) return;
    int most = GameConfig::MAX_COIN_NEED_TO_UNLOCK_SONG < 1 ? 99999999 : GameConfig::MAX_COIN_NEED_TO_UNLOCK_SONG;
    for (int i = 1; i < int(songs.size()); i++) { // the first one keeps the catalogue's terms
        bool costsCoins = i % each == 0;
        int price =
            GameConfig::NUM_COIN_UNLOCK_EACH_SONG + (i / each - 1) * GameConfig::NUM_COIN_INCREASE_FOR_EACH_SONG_NEED_UNLOCK;
        songs[i]->unlockType = costsCoins ? UnlockType::BY_COIN : UnlockType::BY_ADS;
        songs[i]->NumCoinUnlockRuntime = costsCoins ? std::min(price, most) : -1;
    }
}

// ---- some of them
SongList SongLists::OfMode(const SongList& songs, GameMode mode, const std::vector<std::string>& eventWeeks) {
    using enum GameMode;
    bool isNoteUp = mode == FreePlayNoteUp || mode == StoryModeNoteUp;
    SongList found;
    for (auto& song : songs) {
        bool isLeftOut = (song->isFreePlayOnly && (isNoteUp || mode == StoryMode)) || (isNoteUp && !song->hasNoteUpMode) ||
                         (mode != FreePlayNoteUp && Holds(eventWeeks, song->weekId));
        if (!isLeftOut) found.push_back(song);
    }
    return found;
}
SongList SongLists::OfEvent(const SongList& songs, const EventDataMaster& event) {
    SongList found;
    for (int i = 0; i < int(event.eventWeeksData.size()); i++)
        for (auto& song : songs)
            if (song->weekId == event.eventWeeksData[i].weekId) {
                found.push_back(song->Copy());
                found.back()->week = i;
            }
    return found;
}

SongList SongLists::Newest(const SongList& songs, int count) {
    SongList newest = Sorted<std::greater<>>(songs, [](auto& song) { return song->CreatedDate(); });
    newest.resize(std::min(newest.size(), std::size_t(std::max(count, 0))));
    return newest;
}

SongList SongLists::Recommend(const SongList& songs, const Song& song, const SongRef& next,
                              const std::vector<std::string>& hotIds) {
    SongList found;
    if (next) found.push_back(next);
    auto isOpen = [&](const SongRef& one) { return one->id != song.id && !Holds(found, one); };
    for (auto& one : songs)
        if (one->weekId == song.weekId && isOpen(one)) found.push_back(one);
    auto addAny = [&](SongList from, int count) {
        std::erase_if(from, [&](auto& one) { return !isOpen(one); });
        for (auto& one : Random::TakeRandom(from, count)) found.push_back(one);
    };
    SongList hot = songs;
    std::erase_if(hot, [&hotIds](auto& one) { return !Holds(hotIds, one->id); });
    addAny(Newest(songs, GameConfig::NUM_SONGS_NEW_IN_LIST), 3);
    addAny(hot, 3);
    addAny(songs, std::max(0, 10 - int(found.size())));
    return found;
}

// ---- what is still to be unlocked
static SongList WithLock(const SongList& songs, GameMode mode, bool isLocked) {
    SongList found;
    for (auto& song : songs)
        if (PlayerDataKeys::IsSongUnlocked(mode, song->id) != isLocked) found.push_back(song);
    return found;
}
SongList SongLists::getListSongLocked(const SongList& songs, GameMode mode) { return WithLock(songs, mode, true); }
SongList SongLists::getListSongUnLocked(const SongList& songs, GameMode mode) { return WithLock(songs, mode, false); }
std::vector<std::string> SongLists::getListSongIDToUnlock(const SongList& songs, GameMode mode, const std::string& excluded,
                                                          int count) {
    std::vector<std::string> ids;
    for (auto& song : getListSongLocked(songs, mode))
        if (int(ids.size()) < count && song->id != excluded) ids.push_back(song->id);
    return ids;
}
int SongLists::getFirstSongLock(const SongList& songs, GameMode mode) {
    for (std::size_t i = 0; i < songs.size(); i++)
        if (!PlayerDataKeys::IsSongUnlocked(mode, songs[i]->id)) return std::max(0, int(i) - 1);
    return 0;
}

static SongRef Beside(const SongList& songs, const std::string& id, int step) {
    auto found = std::ranges::find(songs, id, &Song::id);
    std::size_t place = std::size_t(found - songs.begin() + step);
    return found != songs.end() && place < songs.size() ? songs[place] : SongRef();
}
SongRef SongLists::getNextSong(const SongList& songs, const std::string& id) { return Beside(songs, id, 1); }
SongRef SongLists::getPreviousSong(const SongList& songs, const std::string& id) { return Beside(songs, id, -1); }
