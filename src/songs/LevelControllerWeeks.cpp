/*
 * Answers which weeks exist, which are open and which follow, and stores what a cleared week
 * opens. UpdateWeeks fills weeksInfo and listWeekRelationships, on which the questions about the
 * played list rest. The numbers of weeks can change there, so unlocked and completed weeks are
 * stored under their ids, and a number is first turned into its id. Methods that check or change
 * the unlocks of a given GameMode read Weeks::OfMode instead, so they also work for a mode that
 * isn't being played.
 */
#include "core/GameLog.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "core/storage/StorageCenter.h"
#include "songs/LevelController.h"
#include "songs/Weeks.h"
#include <algorithm>

void LevelController::UpdateWeeks(const SongList& songs) {
    const WeekInfo* current = modeOfList == GameMode::EventMode ? nullptr : Weeks::Find(weeksInfo, currentWeek);
    // The id is copied before weeksInfo is replaced, because current points into the old list.
    // With the id, currentWeek follows its week to a new number, such as from 3 to 4 when another
    // week is put in before it.
    std::string currentId = current ? current->weekId : "";
    weeksInfo = Weeks::List(songs);
    listWeekRelationships = Weeks::Link(weeksInfo, songData->weeksRelationships);
    if (const WeekInfo* moved = Weeks::Find(weeksInfo, currentId)) currentWeek = moved->week;
}

// ---- which weeks there are
int LevelController::GetMaxWeekLocal() const {
    // Takes the last song's week as the highest, which relies on a list ordered by week; an empty
    // list gives 0.
    return listSong.empty() ? 0 : std::min(listSong.back()->week, GameConfig::MAX_WEEK_SHOW_IN_GAME);
}
SongList LevelController::GetWeekSong(int week, GameMode mode) const {
    SongList songs;
    for (auto& song : listSong)
        if (song->week == week && (mode != GameMode::CharacterTestV2 || song->hasVocal)) songs.push_back(song);
    return songs;
}
SongList LevelController::GetWeekSong(const std::string& weekId) const {
    SongList songs;
    for (auto& song : listSong)
        if (song->weekId == weekId) songs.push_back(song);
    return songs;
}
std::vector<std::string> LevelController::GetListWeekName() const {
    std::vector<std::string> names;
    // Weeks without songs are passed over, so a name's place in the result needn't be its week
    // number.
    for (int week = 0; week < GetMaxWeekLocal(); week++)
        if (SongList songs = GetWeekSong(week); !songs.empty()) names.push_back(songs[0]->singer);
    return names;
}
std::string LevelController::GetWeekIdByWeek(int week) const {
    if (const WeekInfo* found = Weeks::Find(weeksInfo, week)) return found->weekId;
    GameLog::LogError("Not found week: ", week);
    return {};
}
bool LevelController::IsWeekDownloaded(const std::string& id) const {
    // An id without songs counts as downloaded, since all_of is true for an empty list.
    return std::ranges::all_of(GetWeekSong(id), [](auto& song) { return song->IsOnDevice(); });
}

// ---- which are open
static bool IsOpen(const std::vector<WeekInfo>& weeks, const WeekInfo& week, GameMode mode) {
    return Weeks::IsAlwaysOpen(weeks, week) || PlayerDataKeys::IsWeekUnlocked(mode, week.weekId);
}
bool LevelController::IsWeekUnlocked(GameMode mode, int week) const {
    std::vector<WeekInfo> weeks = Weeks::OfMode(mode);
    const WeekInfo* found = Weeks::Find(weeks, week);
    return found && IsOpen(weeks, *found, mode);
}
int LevelController::GetMaxWeekUnlocked(GameMode mode) const {
    std::vector<WeekInfo> weeks = Weeks::OfMode(mode);
    int most = 0;
    // Keeps the last open week in list order, even after a closed one: if 1 and 3 are open but 2
    // isn't, the result is 3.
    for (auto& info : weeks)
        if (IsOpen(weeks, info, mode)) most = info.week;
    return most;
}
void LevelController::UnlockWeek(int week, GameMode mode) {
    std::vector<WeekInfo> weeks = Weeks::OfMode(mode);
    if (const WeekInfo* found = Weeks::Find(weeks, week)) PlayerDataKeys::SetWeekUnlocked(mode, found->weekId, true);
}
void LevelController::SetWeekCompleteStatus(GameMode mode, int week, bool isCompleted) {
    std::vector<WeekInfo> weeks = Weeks::OfMode(mode);
    if (const WeekInfo* found = Weeks::Find(weeks, week)) PlayerDataKeys::SetWeekCompleted(mode, found->weekId, isCompleted);
}

// The result points into listWeekRelationships, so it is valid only until UpdateWeeks replaces
// that list.
const WeekRelationship* LevelController::LinksOf(int week) const {
    auto found = std::ranges::find(listWeekRelationships, GetWeekIdByWeek(week), &WeekRelationship::weekId);
    return found == listWeekRelationships.end() ? nullptr : &*found;
}
std::vector<int> LevelController::GetNextWeeksCanUnlock(int week) const {
    const WeekRelationship* links = LinksOf(week);
    // Without a record of links the next number is taken, so 4 gives 5.
    return links ? Weeks::OpenedBy(*links, weeksInfo) : std::vector{week + 1};
}
int LevelController::GetNextWeekCanUnlock(int week) const {
    std::vector<int> next = GetNextWeeksCanUnlock(week);
    return next.empty() ? -1 : next[0];
}
void LevelController::CheckAndUnlockNextWeek(int week) {
    const WeekRelationship* links = LinksOf(week);
    if (!links || links->nextWeeksIdCanUnlock.empty()) return;
    // Each linked week is unlocked before one is selected, because the second loop returns at the
    // first id that has songs.
    for (auto& id : links->nextWeeksIdCanUnlock)
        PlayerDataKeys::SetWeekUnlocked(gameMode(), id, true); // also if it is hidden now
    for (auto& id : links->nextWeeksIdCanUnlock)
        if (SongList songs = GetWeekSong(id); !songs.empty()) return void(Select(songs[0]->id, songs[0]->week));
}

std::vector<int> LevelController::PassWeek(int week, GameMode mode) {
    SetWeekCompleteStatus(mode, week, true);
    std::vector<WeekInfo> weeks = Weeks::OfMode(mode); // which needn't be the one that is played
    const WeekInfo* passed = Weeks::Find(weeks, week);
    if (!passed) return {};
    std::vector<WeekRelationship> links = Weeks::Link(weeks, songData->weeksRelationships);
    // The links are found by the place of the passed week, so Link has to give one record for each
    // week, in the order of weeks.
    std::vector<int> opened = Weeks::OpenedBy(links[std::size_t(passed - weeks.data())], weeks);
    // Weeks that are already open are dropped before the unlocking; afterwards they would all be
    // open, and the result would be empty.
    std::erase_if(opened, [&](int next) { return IsWeekUnlocked(mode, next); });
    for (int next : opened) UnlockWeek(next, mode);
    return opened;
}
bool LevelController::IsStoryCleared() const {
    return std::ranges::all_of(weeksInfo,
                               [this](auto& week) { return PlayerDataKeys::IsWeekCompleted(gameMode(), week.weekId); });
}
void LevelController::PassEventWeek() {
    SongRef next = GetNextSong();
    // Passing an earlier week again doesn't lower the stored number: with 5 stored, week 2 gives
    // max(5, 3), which is 5.
    if (gameMode() == GameMode::EventMode && IsPlayCounted() && (!next || next->week > currentWeek))
        StorageCenter::GetProfileStorage().SetCurrentWeekUnlock(std::max(GetCurrentWeekUnlock(), currentWeek + 1));
}

int LevelController::GetCurrentWeekUnlock() const {
    ProfileStorage& profile = StorageCenter::GetProfileStorage();
    return gameMode() == GameMode::StoryModeNoteUp ? profile.GetCurrentWeekUnlockNoteUp() : profile.GetCurrentWeekUnlock();
}
