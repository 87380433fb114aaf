/*
 * Builds the weeks from the songs of a game mode and reads or changes the player's progress in
 * them. List reduces songs to one record per week, and Link adds where each week leads. The
 * functions that take a mode rebuild that list on each call and keep no copy; progress itself lies
 * in PlayerDataKeys, under mode and week id. PassWeek records a cleared week and hands over to
 * OpenNextWeeks, which unlocks what Link names.
 */
#include "songs/Weeks.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "songs/Catalogue.h"
#include <algorithm>

// The result points into `weeks`, so that list must outlive it and stay unchanged while it is
// used. If several weeks match, the first one counts.
static const WeekInfo* FindBy(const std::vector<WeekInfo>& weeks, auto field, const auto& value) {
    auto found = std::ranges::find(weeks, value, field);
    return found == weeks.end() ? nullptr : &*found;
}

const WeekInfo* Weeks::Find(const std::vector<WeekInfo>& weeks, int week) { return FindBy(weeks, &WeekInfo::week, week); }

const WeekInfo* Weeks::Find(const std::vector<WeekInfo>& weeks, const std::string& id) {
    return FindBy(weeks, &WeekInfo::weekId, id);
}

static WeekInfo WeekOf(const Song& song) {
    // The flags for the list of mods keep their defaults here. A song without a mod name lends its
    // singer as the name of the mod too.
    return {.week = song.week,
            .weekId = song.weekId,
            .weekName = song.singer,
            .modId = song.PackId(),
            .modName = song.modName.empty() ? song.singer : song.modName,
            .iconOP = song.opCharacterIcon};
}

std::vector<WeekInfo> Weeks::List(const SongList& songs) {
    std::vector<WeekInfo> weeks;
    for (std::size_t i = 0; i < songs.size(); i++) {
        const Song& song = *songs[i];
        // Only the first song of a week adds a record; later songs of the same number are skipped
        // here, as are numbers outside the range shown in the game.
        if (song.week < 0 || song.week > GameConfig::MAX_WEEK_SHOW_IN_GAME || Find(weeks, song.week)) continue;
        bool isBesideTutorial = song.id == Song::TutorialId && i + 1 < songs.size() && songs[i + 1]->week == song.week;
        weeks.push_back(WeekOf(isBesideTutorial ? *songs[i + 1] : song)); // the week is named after its first real song
    }
    return weeks;
}

std::vector<WeekInfo> Weeks::OfMode(GameMode mode) { return List(Catalogue::ins->SongsOf(mode)); }

std::vector<WeekRelationship> Weeks::Link(const std::vector<WeekInfo>& weeks, const std::vector<WeekRelationship>& catalogue) {
    std::vector<WeekRelationship> links;
    using Ids = std::vector<std::string>;
    // Gives an empty list beyond either end, so the first week gets no previous week and the last
    // one no next week.
    auto idAt = [&weeks](int i) { return i >= 0 && i < int(weeks.size()) ? Ids{weeks[i].weekId} : Ids(); };
    for (int i = 0; i < int(weeks.size()); i++) {
        auto known = std::ranges::find(catalogue, weeks[i].weekId, &WeekRelationship::weekId);
        links.push_back(known != catalogue.end() ? *known
                                                 : WeekRelationship{weeks[i].weekId, idAt(i + 1), idAt(i - 1), idAt(i + 1)});
        // A list that is empty in the catalogue stays empty: the story ends there. Only if it
        // names weeks and none of them is present is the next week added, for example when the
        // catalogue leads to a week of a mod that isn't in `weeks`. The ids that weren't found
        // remain in the list.
        for (auto* next : {&links.back().nextWeeksId, &links.back().nextWeeksIdCanUnlock})
            if (!next->empty() && std::ranges::none_of(*next, [&weeks](auto& id) { return Find(weeks, id); }))
                for (auto& id : idAt(i + 1)) next->push_back(id);
        // Orders the next weeks by number; ids that aren't in `weeks` have no number and are
        // ranked by the highest one shown.
        std::ranges::sort(links.back().nextWeeksId, {}, [&weeks](auto& id) {
            const WeekInfo* week = Find(weeks, id);
            return week ? week->week : GameConfig::MAX_WEEK_SHOW_IN_GAME;
        });
    }
    return links;
}

// ---- which are open
static bool IsOpen(const std::vector<WeekInfo>& weeks, const WeekInfo& week, GameMode mode) {
    int least = GameConfig::MIN_WEEK_IN_MOD_TO_UNLOCK_FIRST_WEEK; // a mod with at least so many weeks has its first week unlocked
    // The order of the conditions matters: once at least `least` weeks of the mod are counted, and
    // `least` is above 0, FindBy can't return null. With `least` at 3, a mod with weeks 5, 6 and 7
    // has week 5 open without any stored progress, while 6 and 7 still depend on PlayerDataKeys.
    bool isFirstOfMany = least > 0 && std::ranges::count(weeks, week.modId, &WeekInfo::modId) >= least &&
                         FindBy(weeks, &WeekInfo::modId, week.modId)->week == week.week;
    return isFirstOfMany || PlayerDataKeys::IsWeekUnlocked(mode, week.weekId);
}

bool Weeks::IsWeekUnlocked(GameMode mode, int week) {
    std::vector<WeekInfo> weeks = OfMode(mode);
    const WeekInfo* found = Find(weeks, week);
    return found && IsOpen(weeks, *found, mode);
}

int Weeks::GetMaxWeekUnlocked(GameMode mode) {
    std::vector<WeekInfo> weeks = OfMode(mode);
    int most = 0;
    // The last open week in list order wins; 0 is also the answer when none is open.
    for (auto& info : weeks)
        if (IsOpen(weeks, info, mode)) most = info.week;
    return most;
}

void Weeks::UnlockWeek(int week, GameMode mode) {
    std::vector<WeekInfo> weeks = OfMode(mode);
    if (const WeekInfo* found = Find(weeks, week)) PlayerDataKeys::SetWeekUnlocked(mode, found->weekId, true);
}

std::vector<int> Weeks::OpenNextWeeks(int week, GameMode mode) {
    std::vector<WeekInfo> weeks = OfMode(mode); // `mode` can differ from the game mode that is played
    std::vector<int> opened;
    for (const WeekRelationship& links : Link(weeks, Catalogue::ins->songData->weeksRelationships)) {
        // Link returns one entry for each week of this same list, under that week's id, so Find
        // can't return null here.
        if (Find(weeks, links.weekId)->week != week) continue;
        for (auto& id : links.nextWeeksIdCanUnlock) {
            const WeekInfo* next = Find(weeks, id);
            // Must come before the unlocking below: afterwards IsOpen would be true and the week
            // would never be reported as newly opened.
            if (next && !IsOpen(weeks, *next, mode)) opened.push_back(next->week);
            PlayerDataKeys::SetWeekUnlocked(mode, id, true); // also weeks that aren't in the list at present
        }
    }
    return opened;
}

std::vector<int> Weeks::PassWeek(int week, GameMode mode) {
    std::vector<WeekInfo> weeks = OfMode(mode);
    if (const WeekInfo* passed = Find(weeks, week)) PlayerDataKeys::SetWeekCompleted(mode, passed->weekId, true);
    return OpenNextWeeks(week, mode);
}

bool Weeks::IsStoryCleared(GameMode mode) {
    // True also for a mode without weeks, as all_of holds for an empty list.
    return std::ranges::all_of(OfMode(mode), [mode](auto& week) { return PlayerDataKeys::IsWeekCompleted(mode, week.weekId); });
}

std::optional<int> Weeks::FirstUncleared(GameMode mode) {
    std::vector<WeekInfo> weeks = OfMode(mode);
    for (const WeekInfo& week : weeks)
        if (IsOpen(weeks, week, mode) && !PlayerDataKeys::IsWeekCompleted(mode, week.weekId)) return week.week;
    return std::nullopt;
}

void Weeks::OpenStories() {
    for (GameMode story : {GameMode::StoryMode, GameMode::StoryModeNoteUp}) {
        std::vector<WeekInfo> weeks = OfMode(story);
        if (!weeks.empty()) UnlockWeek(weeks[0].week, story);
        // Passing a cleared week again stores the same marks, but also unlocks weeks that have
        // since been added after it.
        for (auto& week : weeks)
            if (PlayerDataKeys::IsWeekCompleted(story, week.weekId)) PassWeek(week.week, story);
    }
}
