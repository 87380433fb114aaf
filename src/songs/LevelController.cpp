#include "songs/LevelController.h"
#include "core/GameLog.h"
#include "core/GameStatic.h"
#include "core/PlayMode.h"
#include "core/SceneNames.h"
#include "core/SettingController.h"
#include "core/config/ObjectEnableConditions.h"
#include "core/config/RemoteConfig.h"
#include "core/storage/FileStorage.h"
#include "core/storage/IdList.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "core/storage/StorageCenter.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "songs/SongLists.h"
#include "songs/Weeks.h"
#include <algorithm>

COMPONENT(LevelController, Component);

static int PlaceOf(const SongList& songs, auto fits) { // -1: nowhere
    auto found = std::ranges::find_if(songs, [&fits](auto& song) { return fits(*song); });
    return found == songs.end() ? -1 : int(found - songs.begin());
}
static SongRef At(const SongList& songs, int place) {
    return place >= 0 && place < int(songs.size()) ? songs[std::size_t(place)] : SongRef();
}
static SongRef Find(const SongList& songs, const std::string& id) {
    return At(songs, PlaceOf(songs, [&id](const Song& song) { return song.id == id; }));
}

// While a song or its result is open, lists stay as they are: the score has to find the song that was played.
static bool IsInMenu() { return SceneNames::IsMenu(Scenes::ActiveName()); }

static DifficultMode DefaultDifficulty() { return DifficultMode(std::clamp(GameConfig::DEFAULT_GAME_DIFFICULT_MODE, 0, 3)); }

void LevelController::Wake() {
    if (ins) return object->Destroy(); // a scene has brought another one
    ins = this;
    Scenes::Keep(object);
    ObjectEnableByGameModeCondition::currentGameMode = [] { return ins ? ins->gameMode() : GameMode::FreePlay; };
    LoadCatalogues();
    PrepareListSong();
    ownDifficulty = DefaultDifficulty();
    ConvertHighScoreOldToNew();
    if (RemoteConfig::ins) RemoteConfig::ins->onRemoteConfigLoad.Add(this, &LevelController::OnRemoteConfigLoaded);
    Scenes::onLoaded.Add(this, [this](const std::string& scene) {
        if (SceneNames::IsMenu(scene)) Choose({});
    });
    Console::Add("ChangeLevel", "Play the song at this place of the list", [](int place) { ins->ChangeLevel(place); });
    Console::Add("NextLevel", "Play the next song of the list", [] { ins->ChangeLevel(ins->currentSongId + 1); });
    Console::Add("ChangeLevelId", "Play the song of this id", [](std::string id) { ins->ChangeLevelId(id); });
    Console::Add("ChangeWeek", "Play the first song of this week", [](int week) { ins->ChangeWeek(week); });
}
void LevelController::OnRemoteConfigLoaded() {
    PrepareListSong();
    if (!needUpdateListSong && !isDifficultyChosen) ownDifficulty = DefaultDifficulty();
    SettingController::ApplySetting(); // some of its defaults are configured
}
void LevelController::ChooseDifficulty(DifficultMode difficulty, bool isForSong) {
    chosen.difficulty = difficulty;
    if (isForSong) return;
    ownDifficulty = difficulty;
    isDifficultyChosen = true;
}

// ---- catalogues
static Asset<SongData> LoadIfThere(const std::string& path) {
    return Resources::Exists(path + ".json") ? Resources::Load<SongData>(path) : nullptr;
}
static Asset<SongData> LoadKept(const std::string& file) { // from the content server
    Asset<SongData> kept = SongData::LoadBundle(file);
    if (kept) kept->ClearExpiredSongAssets();
    return kept;
}
void LevelController::LoadCatalogues() {
    songDataCharacterTest = LoadIfThere("SongDataCharacterTest");
    songDataAds = LoadIfThere("SongDataAds");
    ProfileStorage& profile = StorageCenter::GetProfileStorage();
    if (profile.IsCachedSongDataAdsOfThisVersion())
        if (Asset<SongData> kept = LoadKept(SongData::ResourceCachedSongDataAdsAssetPath)) UpdateSongDataAds(kept);
    if (profile.IsCachedSongDataOfThisVersion()) songData = LoadKept(SongData::ResourceCachedSongDataAssetPath);
    if (!songData) songData = Resources::Load<SongData>("SongData");
}
void LevelController::UpdateSongDataAds(const Asset<SongData>& catalogue) {
    songDataAds = catalogue;
    for (auto& song : catalogue->listSong) song->songType = SongType::ADS;
}

void LevelController::ClearAllCachedSongAssets() {
    for (auto& catalogue : {songData, songDataAds})
        if (catalogue) catalogue->ClearAllSongAssets();
    for (const char* file : {SongData::ResourceCachedSongDataAssetPath, SongData::ResourceCachedSongDataAdsAssetPath})
        StorageCenter::GetFileStorage().Delete(file);
}

// ---- lists
// The first week of each, and whatever has come behind those that are cleared.
static void OpenStories() {
    LevelController& level = *LevelController::ins;
    for (GameMode story : {GameMode::StoryMode, GameMode::StoryModeNoteUp}) {
        std::vector<WeekInfo> weeks = Weeks::OfMode(story);
        if (!weeks.empty()) level.UnlockWeek(weeks[0].week, story);
        for (auto& week : weeks)
            if (PlayerDataKeys::IsWeekCompleted(story, week.weekId)) level.PassWeek(week.week, story);
    }
}

void LevelController::PrepareListSong(const Asset<SongData>& catalogue) {
    songData = catalogue;
    PrepareListSong();
}
void LevelController::PrepareListSong() {
    needUpdateListSong = !IsInMenu();
    if (needUpdateListSong || !songData) return;
    listAllSong = SongLists::SortByMods(songData->listSong, GameConfig::LIST_MOD_ID_SORTED);
    SongLists::SetPrices(listAllSong);
    SongLists::CountWeeks(listAllSong);
    eventService.events = songData->eventDataMasters;
    eventWeeks = eventService.GetActiveEventWeekIds();
    LevelContext::listSong.clear();
    for (auto& song : listAllSong) LevelContext::listSong.push_back({song->id, song->weekId, song->week});
    MakeListSong();
    OpenStories();

    SongList shown = SongLists::OfMode(listAllSong, GameMode::FreePlay, eventWeeks);
    SongList newest = SongLists::Newest(shown, GameConfig::NUM_SONGS_NEW_IN_LIST);
    NewSongCreatedDate = newest.empty() ? DateTime::Now() : newest.back()->CreatedDate();
    GameLog::Log("Prepare list song done  new songs ", newest.size());
}

void LevelController::SetGameMode(GameMode list) {
    chosen.mode.reset();
    if (std::exchange(modeOfList, list) != list) UpdateListSong();
}
void LevelController::UpdateListSong() {
    bool isOutdated = needUpdateListSong || eventWeeks != eventService.GetActiveEventWeekIds();
    if (isOutdated && IsInMenu())
        PrepareListSong();
    else
        MakeListSong();
}
void LevelController::MakeListSong() {
    SongRef selected = GetCurrentSong();
    if (modeOfList == GameMode::CharacterTest)
        listSong = songDataCharacterTest ? songDataCharacterTest->listSong : SongList();
    else if (modeOfList != GameMode::EventMode)
        listSong = SongLists::OfMode(listAllSong, modeOfList, eventWeeks);
    else if (eventService.currentEvent)
        listSong = SongLists::OfEvent(listAllSong, *eventService.currentEvent);
    currentSongId = 0;
    if (selected) Select(selected->id, selected->week);
    if (songData) UpdateWeeks(SongLists::OfMode(listAllSong, modeOfList, eventWeeks));
}
bool LevelController::CanUpdateListSongInScene(const std::string& scene) const {
    return needUpdateListSong && SceneNames::IsMenu(scene);
}

void LevelController::ChangeListSongWeek(const std::string& songs) {
    std::size_t colon = songs.find(':');
    std::string week = songs.substr(0, colon);
    auto isReplaced = [&week](const SongRef& song) { return week == "all" || song->weekId == week; };
    SongList given;
    for (auto& id : IdList::Split(colon == std::string::npos ? "" : songs.substr(colon + 1)))
        if (SongRef song = Find(listAllSong, id)) given.push_back(song);
    auto first = std::ranges::find_if(listSong, isReplaced);
    if (given.empty() || first == listSong.end()) return;

    SongRef played = GetCurrentSong(); // stays in any case
    if (played && isReplaced(played) && !Find(given, played->id)) given.insert(given.begin(), played);
    auto place = first - listSong.begin();
    std::erase_if(listSong, isReplaced);
    listSong.insert(listSong.begin() + place, given.begin(), given.end());
    if (played) Select(played->id, played->week);
}

// ---- songs of the list
SongRef LevelController::GetCurrentSong() const { return unlisted ? unlisted : At(listSong, currentSongId); }
SongRef LevelController::GetSongByIndex(int index) const {
    return listSong.empty() ? SongRef() : At(listSong, index % int(listSong.size()));
}
SongRef LevelController::GetSong(const std::string& id) const {
    SongRef song = Find(listSong, id);
    return song ? song : Find(listAllSong, id);
}
SongRef LevelController::FindSongOf(const std::string& id) const {
    auto song = std::ranges::find_if(listAllSong, [&id](auto& s) { return !id.empty() && (s->modId == id || s->weekId == id); });
    return song == listAllSong.end() ? SongRef() : *song;
}
void LevelController::SelectScreen(const std::string& screen, const std::string& id) {
    link = {screen, id};
    if (SongRef song = FindSongOf(id)) currentWeek = song->week;
    if (screen == "StoryMode") shownWeeks[GameMode::StoryMode] = currentWeek;
}
std::string LevelController::GetSongAdsUrl(const Song& song) const {
    if (!song.songAdsUrl.empty()) return song.songAdsUrl;
    for (auto& other : songDataAds ? songDataAds->listSong : SongList())
        if (other->weekId == song.weekId && !other->songAdsUrl.empty()) return other->songAdsUrl;
    return GameConfig::DEFAULT_SONG_ADS_TARGET_URL;
}
int LevelController::GetCurrentSongIndex(const std::string& part) const {
    return PlaceOf(listSong, [&part](const Song& song) { return song.id.find(part) != std::string::npos; });
}
bool LevelController::Select(const std::string& id, int week) {
    bool isEvent = modeOfList == GameMode::EventMode; // which can have a song in several weeks
    int place = PlaceOf(listSong, [&](const Song& song) { return song.id == id && (!isEvent || song.week == week); });
    if (place < 0) return false;
    currentSongId = place;
    unlisted = {};
    return true;
}

// ---- plays
void LevelController::StartGame(GameMode mode, const std::string& id, bool isTry, const SongRef& touched) {
    ContinueGame(mode, id, isTry, touched);
    currentScore = weekScore = 0;
    lastScoreWeek = -1;
}
// Another stage or music, chosen for one play. Its battle uses the choice up.
static std::string Other(const InUseSlot& slot, int kind) {
    int offered = GameConfig::CUSTOM_MAP_OR_SONG_ENABLE;
    return (offered == GameConfig::ENABLE_ALL || offered == kind) && slot.IsCustom() ? slot.InUse() : "";
}
void LevelController::ContinueGame(GameMode mode, const std::string& id, bool isTry, const SongRef& touched) {
    isTryWeek = isTry;
    numRevival = 0;
    isReplay = false;
    PlayMode::Of(modeOfList).PlaysAlso(mode) ? PlayAs(mode) : SetGameMode(mode);
    chosen.otherStage = PlayMode::Of(mode).hasChosenStage ? Other(InUseSlot::MAP, GameConfig::CUSTOM_MAP_ENABLE) : "";
    chosen.otherMusic = CanCustomMusicSong() ? Other(InUseSlot::SONG, GameConfig::CUSTOM_SONG_ENABLE) : "";
    std::string wanted = id;
    if (id.empty() && (IsStoryMode() || mode == GameMode::EventMode))
        if (SongList week = GetWeekSong(currentWeek); !week.empty()) wanted = week[0]->id;
    if (!Select(wanted, currentWeek)) {
        currentSongId = 0;
        unlisted = GetSong(wanted);
        if (!unlisted) unlisted = touched;
        if (!unlisted) LogError("Can not find level id ", wanted);
    }
    SongRef song = GetCurrentSong();
    if (song && mode == GameMode::FreePlay) currentWeek = song->week;
    if (song && IsStoryMode() && !isTryWeek) PlayerDataKeys::SetSongPlayedInStory(song->id, true);
}

void LevelController::EnterEventMode() {
    SetGameMode(GameMode::EventMode);
    UpdateListSong(); // it may be another event
    eventId = eventService.currentEvent ? eventService.currentEvent->eventId : "";
    currentWeek = GetCurrentWeekUnlock();
}
void LevelController::QuitEventMode() {
    eventId.clear();
    SetGameMode(GameMode::StoryMode);
    currentWeek = 0;
}

void LevelController::LoadMapData() {
    SongList songs = GetWeekSong(currentWeek);
    std::string id = songs.empty() ? "" : songs[0]->id;
    if (id == mapPreloadId && (mapPreload || mapPreloadRoutine.IsRunning())) return;
    mapPreloadRoutine.Stop();
    mapPreload = nullptr;
    mapPreloadId = id;
    if (!songs.empty() && songs[0]->isIncludeInBuild) mapPreloadRoutine = Run(PreloadMapRoutine("maps/" + id));
}
Routine LevelController::PreloadMapRoutine(std::string map) {
    co_yield Seconds(1);
    mapPreload = Resources::PrepareTemplate(map);
}

// ---- for testers
void LevelController::ChangeLevel(int place) {
    if (!At(listSong, place)) return LogError("there is no song at ", place);
    currentSongId = place;
    unlisted = {};
    if (GameStatic::gameController) Scenes::Load(GetSceneGameName());
}
void LevelController::ChangeLevelId(const std::string& id) {
    if (!Select(id, currentWeek)) return LogError("Can not find level id ", id);
    ChangeLevel(currentSongId);
}
void LevelController::ChangeWeek(int week) {
    SongList songs = GetWeekSong(week);
    ChangeLevelId(songs.empty() ? "" : songs[0]->id);
}
