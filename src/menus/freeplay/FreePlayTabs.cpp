/*
 * Builds the list of tabs from the weeks of the songs and the stored pins, and edits such a list
 * when a tab is selected or a pin changes. Pins are stored for each mode as a positive order
 * number, with 0 for none. A pinned mod has two tabs, and `isPinned` tells the extra one from the
 * regular one. The pinned tabs stand between two separators, which Make adds and TogglePin relies
 * on.
 */
#include "menus/freeplay/FreePlayTabs.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "menus/songs/ListSongController.h"
#include "songs/LevelController.h"
#include "songs/Weeks.h"
#include <algorithm>
#include <map>
#include <set>

// The first week of each mod. Leaves out the tutorial and, in practice, weeks that the story hasn't opened yet.
static std::vector<WeekInfo> Mods(GameMode mode) {
    LevelController& level = *LevelController::ins;
    std::vector<WeekInfo> story = Weeks::OfMode(GameMode::StoryMode);
    auto isStillToCome = [&](const WeekInfo& week) {
        // A week outside the story counts as open, since only story weeks can be locked.
        return Weeks::Find(story, week.week) && !Weeks::IsWeekUnlocked(GameMode::StoryMode, week.week);
    };
    std::set<std::string> seen;
    std::vector<WeekInfo> mods;
    for (auto& week : level.weeksInfo) {
        // Locked weeks are skipped before their mod counts as seen, so a later, open week can
        // still stand for that mod.
        if (mode == GameMode::PracticeFreePlay && isStillToCome(week)) continue;
        if (!seen.insert(week.modId).second) continue;
        SongList songs = level.GetWeekSong(week.weekId);
        // The size is tested first, so songs[0] is only read if there is exactly one song.
        if (songs.size() != 1 || songs[0]->id != Song::TutorialId) mods.push_back(week);
    }
    return mods;
}

static FreePlayTabHeaderData TabOf(const WeekInfo& mod) {
    return {ListSongController::MOD_SONGS, mod.modId, TranslatedIfKnown(mod.weekName), mod.iconOP};
}

FreePlayTabs::List FreePlayTabs::Make(GameMode mode) {
    List tabs{{TAB_PLAYER_INFO}, {ListSongController::ALL_SONGS}};
    // Practice has this tab only while there are new songs; the other modes always have it.
    if (mode != GameMode::PracticeFreePlay || !Catalogue::ins->songData->listNewSongsID.empty())
        tabs.push_back({ListSongController::NEWS_SONGS});
    tabs.push_back({ListSongController::FAVOURITE_SONGS});

    std::vector<WeekInfo> mods = Mods(mode);
    std::multimap<int, FreePlayTabHeaderData> pinned; // by the order in which they were pinned
    for (auto& mod : mods)
        if (int order = PlayerDataKeys::GetModPinStatus(mode, mod.modId); order > 0)
            pinned.emplace(order, TabOf(mod))->second.isPinned = true;
    // Both separators are there even without pins, as TogglePin needs the second one. With mods A,
    // B, C and B pinned, the row ends in: separator, B, separator, A, B, C.
    tabs.push_back({TAB_SEPARATE});
    for (auto& [order, tab] : pinned) tabs.push_back(tab);
    tabs.push_back({TAB_SEPARATE});
    for (auto& mod : mods) tabs.push_back(TabOf(mod));
    return tabs;
}

void FreePlayTabs::Select(List& tabs, int type, const std::string& modId) {
    for (auto& tab : tabs) tab.active = tab.type == type && tab.modId == modId;
}

void FreePlayTabs::TogglePin(List& tabs, GameMode mode, const std::string& mod) {
    if (PlayerDataKeys::GetModPinStatus(mode, mod) > 0) {
        PlayerDataKeys::SetModPinStatus(mode, mod, 0);
        std::erase_if(tabs, [&mod](auto& tab) { return tab.isPinned && tab.modId == mod; });
        return;
    }
    // Removing a pin doesn't lower the counter, so a new pin always sorts last: after 3 comes 4,
    // even if pin 2 is gone.
    int order = PlayerDataKeys::GetModPinnedIndex(mode) + 1;
    PlayerDataKeys::SetModPinnedIndex(mode, order);
    PlayerDataKeys::SetModPinStatus(mode, mod, order);
    // The mod must have a tab in the list, as the result is used unchecked. The copy keeps
    // `active`, so the new tab of a selected mod looks selected at once.
    FreePlayTabHeaderData tab = *std::ranges::find(tabs, mod, &FreePlayTabHeaderData::modId);
    tab.isPinned = true;
    // The base of a reverse iterator lies one further on, so std::prev leads back to the separator
    // itself. In separator, B, separator, A the new tab goes to index 2, right behind B.
    auto last = std::ranges::find(tabs.rbegin(), tabs.rend(), int(TAB_SEPARATE), &FreePlayTabHeaderData::type);
    tabs.insert(std::prev(last.base()), tab);
}

FreePlayTabs::List FreePlayTabs::OfMods(const List& tabs, const std::vector<std::string>& mods) {
    // Only used to test for membership: the order comes from `tabs`, and a pinned mod keeps both
    // tabs.
    std::set<std::string> wanted(mods.begin(), mods.end());
    List found;
    for (auto& tab : tabs)
        if (tab.type == ListSongController::MOD_SONGS && wanted.contains(tab.modId)) found.push_back(tab);
    return found;
}
