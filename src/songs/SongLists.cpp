/*
 * Filters, sorts and numbers the songs of a catalogue for the menus. Most functions take a list
 * and return a new one that refers to the same Song objects. NumberWeeks and SetPrices instead
 * write into those shared objects, so their results show in every list that holds them; OfEvent
 * makes copies to avoid just that. NumberWeeks depends on the order of its list and therefore
 * belongs after sorting.
 */
#include "songs/SongLists.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/storage/IdList.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/util/TextUtility.h"
#include "engine/Random.h"
#include "songs/EventDataMaster.h"
#include <algorithm>
#include <functional>
#include <map>
#include <set>

static bool Holds(const auto& list, const auto& item) { return std::ranges::find(list, item) != list.end(); }

// Sorts songs by a key. Songs with equal keys keep their order.
template <class Less = std::less<>> static SongList Sorted(const SongList& songs, auto keyOf) {
    // A multimap puts equal keys in order of insertion, which keeps the sort stable. songs[0]
    // stands inside decltype and isn't evaluated, so an empty list is fine.
    std::multimap<decltype(keyOf(songs[0])), SongRef, Less> byKey;
    for (auto& song : songs) byKey.emplace(keyOf(song), song);
    SongList sorted;
    for (auto& [key, song] : byKey) sorted.push_back(song);
    return sorted;
}

// ---- all songs
SongList SongLists::SortByMods(const SongList& songs, const std::string& mods) {
    std::vector<std::string> order = IdList::Split(mods);
    // The key is the position in `order`. An id that isn't listed gives end(), which is greater
    // than all positions, so those songs come last in their old order: with "b,a", songs of a, c,
    // b become b, a, c.
    return Sorted(songs, [&order](auto& song) { return std::ranges::find(order, song->ModOrWeekId()); });
}

void SongLists::NumberWeeks(const SongList& songs) {
    // Starts at -1 because the first change of id raises it to 0. Ids A, A, B, A give weeks 0, 0,
    // 1, 2: a week whose songs are not side by side is counted twice.
    int week = -1;
    std::string id;
    for (auto& song : songs) {
        if (song->weekId != id) week++;
        id = song->weekId;
        song->week = week;
    }
}

void SongLists::SetPrices(const SongList& songs) {
    if (GameConfig::IS_COIN_SYSTEM_ENABLED <= 0) {
        for (auto& song : songs) {
            // Without coins such a song could not be bought, so ads open it instead. Other unlock
            // types stay.
            if (song->unlockType == UnlockType::BY_COIN) song->unlockType = UnlockType::BY_ADS;
            song->NumCoinUnlockRuntime = -1;
        }
        return;
    }
    int interval = GameConfig::NUM_SONG_BEFORE_SONG_MUST_UNLOCK_BY_COIN; // from one song that costs coins to the next
    // Also keeps the division below from dividing by zero; the catalogue's own prices then stay.
    if (interval <= 0) return;
    int highest = GameConfig::MAX_COIN_NEED_TO_UNLOCK_SONG < 1 ? 99999999 : GameConfig::MAX_COIN_NEED_TO_UNLOCK_SONG;
    for (int i = 1; i < int(songs.size()); i++) { // the first song keeps the price in the catalogue
        bool costsCoins = i % interval == 0;
        // With an interval of 5, a base price of 100 and an increase of 50, song 5 costs 100, song
        // 10 costs 150 and song 15 costs 200, up to `highest`. The 64-bit product can't overflow
        // before it is capped. Below the first interval the factor is -1, but that price isn't
        // used.
        std::int64_t price = GameConfig::NUM_COIN_UNLOCK_EACH_SONG +
                             std::int64_t(i / interval - 1) * GameConfig::NUM_COIN_INCREASE_FOR_EACH_SONG_NEED_UNLOCK;
        songs[i]->unlockType = costsCoins ? UnlockType::BY_COIN : UnlockType::BY_ADS;
        songs[i]->NumCoinUnlockRuntime = costsCoins ? int(std::min<std::int64_t>(price, highest)) : -1;
    }
}

// ---- parts of the catalogue
// Whether the player has unlocked the song for coins or by ads. Songs that were open from the start don't count.
static bool IsBought(const Song& song, GameMode mode) {
    return !PlayMode::Of(mode).isStory && PlayerDataKeys::IsSongUnlocked(mode, song.id, UnlockType::BY_COIN);
}

SongList SongLists::OfMode(const SongList& songs, GameMode mode, const std::vector<std::string>& eventWeeks) {
    using enum GameMode;
    bool isNoteUp = mode == FreePlayNoteUp || mode == StoryModeNoteUp;
    SongList found;
    for (auto& song : songs) {
        bool isLeftOut = (song->isFreePlayOnly && (isNoteUp || mode == StoryMode)) || (isNoteUp && !song->hasNoteUpMode) ||
                         (mode == TwoBopster && !song->hasOpponent);
        // FreePlayNoteUp offers the songs of event weeks like others. Elsewhere they must be
        // bought, and since IsBought is false in story modes, stories leave them out altogether.
        bool isInEvent = mode != FreePlayNoteUp && Holds(eventWeeks, song->weekId);
        if (!isLeftOut && (!isInEvent || IsBought(*song, mode))) found.push_back(song);
    }
    return found;
}

SongList SongLists::OfEvent(const SongList& songs, const EventDataMaster& event) {
    SongList found;
    // The outer loop runs over the event's weeks, so the list follows the event's order and not
    // the catalogue's.
    for (int i = 0; i < int(event.eventWeeksData.size()); i++)
        for (auto& song : songs)
            if (song->weekId == event.eventWeeksData[i].weekId) {
                // A copy, because the next line changes its week, which must stay as it is in the
                // catalogue.
                found.push_back(song->Copy());
                found.back()->week = i;
            }
    return found;
}

SongList SongLists::Newest(const SongList& songs, int count) {
    SongList newest = Sorted<std::greater<>>(songs, [](auto& song) { return song->CreatedDate(); });
    // A negative count becomes 0 before the conversion to size_t, which would turn it into a huge
    // number.
    newest.resize(std::min(newest.size(), std::size_t(std::max(count, 0))));
    return newest;
}

SongList SongLists::OfPack(const SongList& songs, const std::string& packId) {
    SongList found = songs;
    std::erase_if(found, [&packId](auto& song) { return song->PackId() != packId; });
    return found;
}

SongList SongLists::Search(const SongList& songs, const std::string& text) {
    SongList found;
    std::set<const Song*> taken;
    // Each call appends the matches that no earlier call has taken, so the order of the calls
    // below ranks the results. std::invoke reads fields and calls methods alike.
    auto take = [&](auto fact) {
        for (auto& song : songs)
            if (TextUtility::ContainsIgnoringCase(std::invoke(fact, *song), text) && taken.insert(song.get()).second)
                found.push_back(song);
    };
    take(&Song::songName);
    take(&Song::SingerNames);
    take(&Song::id);
    return found;
}

SongList SongLists::WithPromoted(const SongList& songs, const SongList& promoted, const std::vector<std::string>& eventWeeks) {
    SongList all = songs;
    for (auto& song : promoted)
        if (std::ranges::find(all, song->id, &Song::id) == all.end() && !Holds(eventWeeks, song->weekId)) all.push_back(song);
    return all;
}

SongList SongLists::Recommend(const SongList& songs, const Song& song, const SongRef& next,
                              const std::vector<std::string>& hotIds) {
    SongList found;
    if (next) found.push_back(next);
    // Looks at `found` as it grows, so a song that fits several groups is added once.
    auto isMissing = [&](const SongRef& one) { return one->id != song.id && !Holds(found, one); };
    for (auto& one : songs)
        if (one->weekId == song.weekId && isMissing(one)) found.push_back(one);
    auto addAny = [&](SongList from, int count) {
        std::erase_if(from, [&](auto& one) { return !isMissing(one); });
        for (auto& one : Random::TakeRandom(from, count)) found.push_back(one);
    };
    SongList hot = songs;
    std::erase_if(hot, [&hotIds](auto& one) { return !Holds(hotIds, one->id); });
    addAny(Newest(songs, GameConfig::NUM_SONGS_NEW_IN_LIST), 3);
    addAny(hot, 3);
    // With 4 songs of the week, 3 new and 3 hot ones, none are added here. A long week can exceed
    // 10 by itself, hence the max.
    addAny(songs, std::max(0, 10 - int(found.size())));
    return found;
}

SongRef SongLists::NextOpen(const SongList& songs, const SongRef& played, GameMode mode) {
    std::size_t place = std::size_t(std::ranges::find(songs, played) - songs.begin());
    // With 5 songs and `played` at index 3, the search visits 4, 0, 1, 2.
    for (std::size_t i = 1; i < songs.size(); i++)
        if (const SongRef& song = songs[(place + i) % songs.size()]; song != played && song->IsUnlocked(mode)) return song;
    return {};
}

int SongLists::PlaceOfNotice(const SongList& songs, GameMode mode) {
    if (GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE < 1) return -1;
    // Starts at 1, so the notice can't stand at the first song.
    for (std::size_t i = 1; i < songs.size(); i++) {
        const Song& song = *songs[i];
        // Songs whose ads have all been watched get no notice.
        bool needsAds = GameConfig::NUMBER_ADS_TO_UNLOCK_SONG > PlayerDataKeys::GetSongAdsWatched(mode, song.id);
        if (!song.IsUnlocked(mode) && !song.isFreePlayOnly && needsAds) return int(i);
    }
    return -1;
}
