/*
 * Builds the open song list of one game mode from Catalogue, carries the selected song and the
 * current week over each rebuild, and finds songs by id, place and week. Wake creates CurrentPlay
 * and Catalogue before it makes the first list. PrepareListSong refreshes the catalogue's lists
 * and then this one, but outside a menu it only sets needUpdateListSong, and UpdateListSong
 * catches up later. The selected song is the one in unlisted if that is set, else the one at
 * currentSongId.
 */
#include "songs/LevelController.h"
#include "core/GameStatic.h"
#include "core/SceneNames.h"
#include "core/SettingController.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteConfig.h"
#include "core/storage/IdList.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/debug/Console.h"
#include "songs/SongLists.h"
#include "songs/SongSeries.h"
#include "songs/Weeks.h"
#include <algorithm>

COMPONENT(LevelController, Component);

static int PlaceOf(const SongList& songs, auto fits) { // -1: nowhere
    auto found = std::ranges::find_if(songs, [&fits](auto& song) { return fits(*song); });
    return found == songs.end() ? -1 : int(found - songs.begin());
}

// Places before the first or after the last song give null, so callers can pass the -1 of PlaceOf
// or an index that is one too high.
static SongRef At(const SongList& songs, int place) { return place >= 0 && place < int(songs.size()) ? songs[place] : SongRef(); }

static SongRef Find(const SongList& songs, const std::string& id) {
    return At(songs, PlaceOf(songs, [&id](const Song& song) { return song.id == id; }));
}

// Song lists change only in menus: while a song or its result is open, the score has to find the song that was played.
static bool IsInMenu() { return SceneNames::IsMenu(Scenes::ActiveName()); }

// ---- commands for testers: select another song, and start it at once if a song is being played
static void ChangeLevel(int place) {
    LevelController& level = *LevelController::ins;
    SongRef song = At(level.listSong, place);
    if (!song) return LogError("there is no song at ", place);
    level.Select(song->id, song->week);
    if (GameStatic::gameController) Scenes::Load(CurrentPlay::ins->GetSceneGameName());
}

static void ChangeLevelId(const std::string& id) {
    LevelController& level = *LevelController::ins;
    if (!level.Select(id, level.currentWeek)) return LogError("Can not find level id ", id);
    // Select has just set currentSongId to the place of this id, which is what ChangeLevel takes.
    ChangeLevel(level.currentSongId);
}

static void ChangeWeek(int week) {
    SongList songs = LevelController::ins->GetWeekSong(week);
    ChangeLevelId(songs.empty() ? "" : songs[0]->id);
}

void LevelController::Wake() {
    // Has to come first, so that the second one neither replaces ins nor adds the listener and the
    // commands again.
    if (ins) return object->Destroy(); // a scene contains a second LevelController
    ins = this;
    Scenes::Keep(object);
    object->Add<CurrentPlay>();
    // Has to come before PrepareListSong, which uses Catalogue::ins.
    object->Add<Catalogue>();
    PrepareListSong();
    object->Add<SongSeries>();
    if (RemoteConfig::ins)
        RemoteConfig::ins->onRemoteConfigLoad.Add(this, [this] {
            PrepareListSong();
            SettingController::ApplySetting(); // some settings have defaults from the remote configuration
        });
    Console::Add("ChangeLevel", "Play the song at this place of the list", ChangeLevel);
    Console::Add("NextLevel", "Play the next song of the list", [] { ChangeLevel(ins->currentSongId + 1); });
    Console::Add("ChangeLevelId", "Play the song of this id", ChangeLevelId);
    Console::Add("ChangeWeek", "Play the first song of this week", ChangeWeek);
}

// ---- the list
void LevelController::PrepareListSong(const Asset<SongData>& catalogue) {
    // The new catalogue is stored even while a song is open; only the lists built from it wait for
    // a menu.
    Catalogue::ins->songData = catalogue;
    PrepareListSong();
}

void LevelController::PrepareListSong() {
    // Set at each call, so a call in a menu also clears the flag that an earlier call during a
    // song has left.
    needUpdateListSong = !IsInMenu();
    if (needUpdateListSong || !Catalogue::ins->songData) return;
    Catalogue::ins->Prepare();
    MakeListSong();
    Weeks::OpenStories();
}

void LevelController::SetGameMode(GameMode mode) {
    // Comes before the early return, because the mode of play can differ from that of an unchanged
    // list: after practice from the FreePlay list, SetGameMode(FreePlay) has to end the practice
    // without a rebuild.
    CurrentPlay::ins->ChooseMode(mode);
    if (modeOfList == mode) return;
    modeOfList = mode;
    UpdateListSong();
}

void LevelController::UpdateListSong() {
    // During a song the catalogue's lists stay as they are, even if they are out of date, and the
    // flag stays set for the next menu.
    if ((needUpdateListSong || Catalogue::ins->IsOutdated()) && IsInMenu())
        PrepareListSong();
    else
        MakeListSong();
}

void LevelController::MakeListSong() {
    const Catalogue& all = *Catalogue::ins;
    // Taken before listSong changes, since currentSongId could point at another song afterwards.
    SongRef selected = GetCurrentSong();
    if (modeOfList == GameMode::CharacterTest)
        listSong = all.songDataCharacterTest ? all.songDataCharacterTest->listSong : SongList();
    else if (modeOfList != GameMode::EventMode)
        listSong = all.SongsOf(modeOfList);
    else if (all.eventService.currentEvent)
        listSong = SongLists::OfEvent(all.listAllSong, *all.eventService.currentEvent);
    currentSongId = 0;
    // If the song is listed, Select finds its new place and clears unlisted. If not, place 0 stays
    // selected, or the song in unlisted if there was one.
    if (selected) Select(selected->id, selected->week);
    if (!all.songData) return;

    // A rebuild can give weeks other numbers, so the current week is remembered by id and its
    // number looked up again at the end. If the week with number 5 becomes number 6, currentWeek
    // becomes 6; if its id is gone, the number stays. For an event the id is left empty.
    const WeekInfo* current = modeOfList == GameMode::EventMode ? nullptr : Weeks::Find(weeksInfo, currentWeek);
    std::string currentWeekId = current ? current->weekId : "";
    weeksInfo = Weeks::OfMode(modeOfList);
    listWeekRelationships = Weeks::Link(weeksInfo, all.songData->weeksRelationships);
    if (const WeekInfo* renumbered = Weeks::Find(weeksInfo, currentWeekId)) currentWeek = renumbered->week;
}

bool LevelController::CanUpdateListSongInScene(const std::string& scene) const {
    return needUpdateListSong && SceneNames::IsMenu(scene);
}

void LevelController::ChangeListSongWeek(const std::string& songs) {
    // "w3:a,b" gives the week "w3" and the ids a and b. Without a colon the whole text is the week
    // and no ids are given, so the list stays unchanged.
    std::size_t colon = songs.find(':');
    std::string week = songs.substr(0, colon);
    auto isReplaced = [&week](const SongRef& song) { return week == "all" || song->weekId == week; };
    SongList given;
    for (auto& id : IdList::Split(colon == std::string::npos ? "" : songs.substr(colon + 1)))
        if (SongRef song = Find(Catalogue::ins->listAllSong, id)) given.push_back(song);
    auto first = std::ranges::find_if(listSong, isReplaced);
    // Ids that the catalogue lacks were skipped above. If none is left, or no listed song belongs
    // to the week, nothing is replaced.
    if (given.empty() || first == listSong.end()) return;

    SongRef played = GetCurrentSong(); // has to stay in the list
    if (played && isReplaced(played) && !Find(given, played->id)) given.insert(given.begin(), played);
    // Kept as an index, because erasing makes the iterator invalid. It still fits afterwards,
    // since no song before the first replaced one is erased: if B is replaced in [A, B, B, C], the
    // place is 1, [A, C] remains, and the new songs go between them.
    auto place = first - listSong.begin();
    std::erase_if(listSong, isReplaced);
    listSong.insert(listSong.begin() + place, given.begin(), given.end());
    if (played) Select(played->id, played->week);
}

// ---- songs of the list
SongRef LevelController::GetCurrentSong() const { return unlisted ? unlisted : At(listSong, currentSongId); }

SongRef LevelController::GetNextSong() const { return unlisted ? SongRef() : At(listSong, currentSongId + 1); }

SongRef LevelController::GetSongByIndex(int index) const {
    // With 5 songs, index 7 gives place 2. An empty list is handled first, because a remainder by
    // 0 is undefined.
    return listSong.empty() ? SongRef() : At(listSong, index % int(listSong.size()));
}

SongRef LevelController::GetSong(const std::string& id) const {
    SongRef song = Find(listSong, id);
    return song ? song : Find(Catalogue::ins->listAllSong, id);
}

int LevelController::GetCurrentSongIndex(const std::string& part) const {
    return PlaceOf(listSong, [&part](const Song& song) { return song.id.find(part) != std::string::npos; });
}

bool LevelController::Select(const std::string& id, int week) {
    bool isEvent = modeOfList == GameMode::EventMode; // an event can have a song in several weeks
    // Outside events the week is ignored, so a song is found again even after its week got another
    // number.
    int place = PlaceOf(listSong, [&](const Song& song) { return song.id == id && (!isEvent || song.week == week); });
    // A failed search leaves the selection untouched, so the caller can still decide what to
    // select instead.
    if (place < 0) return false;
    currentSongId = place;
    unlisted = {};
    return true;
}

void LevelController::SelectUnlisted(const SongRef& song) {
    // With a null song this selects the first song of the list, since GetCurrentSong() then goes
    // by the index.
    currentSongId = 0;
    unlisted = song;
}

// ---- weeks of the list
int LevelController::GetMaxWeekLocal() const {
    // Goes by the last song of the list: if that is in week 12 and the limit is 10, the result is
    // 10.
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

std::string LevelController::GetWeekIdByWeek(int week) const {
    if (const WeekInfo* found = Weeks::Find(weeksInfo, week)) return found->weekId;
    LogError("Not found week: ", week);
    return {};
}
