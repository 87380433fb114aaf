#include "songs/Weeks.h"
#include "core/config/GameConfig.h"
#include "songs/LevelController.h"
#include "songs/SongLists.h"
#include <algorithm>

static const WeekInfo* FindBy(const std::vector<WeekInfo>& weeks, auto field, const auto& value) {
    auto found = std::ranges::find(weeks, value, field);
    return found == weeks.end() ? nullptr : &*found;
}
const WeekInfo* Weeks::Find(const std::vector<WeekInfo>& weeks, int week) { return FindBy(weeks, &WeekInfo::week, week); }
const WeekInfo* Weeks::Find(const std::vector<WeekInfo>& weeks, const std::string& id) {
    return FindBy(weeks, &WeekInfo::weekId, id);
}

static WeekInfo Describe(const Song& song) {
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
        if (song.week < 0 || song.week > GameConfig::MAX_WEEK_SHOW_IN_GAME || Find(weeks, song.week)) continue;
        bool isBesideTutorial = song.id == Song::TutorialId && i + 1 < songs.size() && songs[i + 1]->week == song.week;
        weeks.push_back(Describe(isBesideTutorial ? *songs[i + 1] : song)); // the tutorial isn't what the week is about
    }
    return weeks;
}

std::vector<WeekInfo> Weeks::OfMode(GameMode mode) {
    const LevelController& level = *LevelController::ins;
    return List(SongLists::OfMode(level.listAllSong, mode, level.eventService.GetActiveEventWeekIds()));
}

std::vector<WeekRelationship> Weeks::Link(const std::vector<WeekInfo>& weeks, const std::vector<WeekRelationship>& catalogue) {
    std::vector<WeekRelationship> links;
    auto idAt = [&weeks](std::size_t i) { return i < weeks.size() ? std::vector{weeks[i].weekId} : std::vector<std::string>(); };
    for (std::size_t i = 0; i < weeks.size(); i++) {
        auto known = std::ranges::find(catalogue, weeks[i].weekId, &WeekRelationship::weekId);
        links.push_back(known != catalogue.end() ? *known
                                                 : WeekRelationship{weeks[i].weekId, idAt(i + 1), idAt(i - 1), idAt(i + 1)});
        for (auto* next : {&links.back().nextWeeksId, &links.back().nextWeeksIdCanUnlock})
            if (!next->empty() && std::ranges::none_of(*next, [&weeks](auto& id) { return Find(weeks, id); }))
                for (auto& id : idAt(i + 1)) next->push_back(id);
        std::ranges::sort(links.back().nextWeeksId, {}, [&weeks](auto& id) {
            const WeekInfo* week = Find(weeks, id);
            return week ? week->week : GameConfig::MAX_WEEK_SHOW_IN_GAME;
        });
    }
    return links;
}

std::vector<int> Weeks::OpenedBy(const WeekRelationship& links, const std::vector<WeekInfo>& weeks) {
    std::vector<int> opened;
    for (auto& id : links.nextWeeksIdCanUnlock)
        if (const WeekInfo* next = Find(weeks, id)) opened.push_back(next->week);
    return opened;
}

bool Weeks::IsAlwaysOpen(const std::vector<WeekInfo>& weeks, const WeekInfo& week) {
    int least = GameConfig::MIN_WEEK_IN_MOD_TO_UNLOCK_FIRST_WEEK;
    return least > 0 && std::ranges::count(weeks, week.modId, &WeekInfo::modId) >= least &&
           FindBy(weeks, &WeekInfo::modId, week.modId)->week == week.week;
}
