#include "menus/freeplay/FreePlayController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/Sheet.h"
#include "engine/Scenes.h"
#include "engine/data/Json.h"
#include "flow/SceneController.h"
#include "menus/freeplay/FreePlayTabHeaderControllerNew.h"
#include "menus/songs/ListSongController.h"
#include "songs/LevelController.h"
#include <algorithm>

COMPONENT(FreePlayController, Component);

void FreePlayController::Describe(Fields& fields) {
    fields(FIELD(listSongController))(FIELD(tabHeaderController))(FIELD(freePlaySettings));
    fields.Command("OnBackButtonClick", &FreePlayController::OnBackButtonClick);
}

// ---- the place in the list
FreePlayModeState FreePlayController::GetModeState() const {
    FreePlayModeState state;
    return FromJson(PlayerDataKeys::GetFreePlayPlace(gameMode), state) ? state : FreePlayModeState();
}
void FreePlayController::Keep(const FreePlayModeState& state) const { PlayerDataKeys::SetFreePlayPlace(gameMode, ToJson(state)); }
void FreePlayController::KeepPlace() const {
    FreePlayModeState state = GetModeState();
    state.lastScrollIndex = listSongController->scroller->FirstVisible();
    Keep(state);
}

// ---- coming and going
void FreePlayController::TakeMode(GameMode mode) {
    auto setting = std::ranges::find(freePlaySettings, mode, &FreePlaySetting::gameMode);
    if (setting == freePlaySettings.end())
        setting = std::ranges::find(freePlaySettings, GameMode::FreePlay, &FreePlaySetting::gameMode);
    ListSongController& list = *listSongController;
    if (setting != freePlaySettings.end()) {
        auto take = [](auto& row, const auto& own) { row = own ? own : row; };
        take(list.songPrefab, setting->songTemplate);
        take(list.songPrefabNew, setting->songTemplateNew);
        take(list.songAdsPrefab, setting->songAdsTemplate);
        take(list.songWithButtonPlayFullPrefab, setting->songWithButtonPlayFullTemplate);
        take(list.textNoticeSongPrefab, setting->textNoticeSongTemplate);
    }
    title = setting == freePlaySettings.end() ? FreePlaySetting().title : setting->title;
    gameMode = mode;
    LevelController& level = *LevelController::ins;
    if (list.gameMode == mode && level.gameMode == mode) return;
    level.SetGameMode(mode);
    list.gameMode = mode;
    list.ResetData();
}

static bool IsLinked(const LevelController& level) { // a banner has led here, to the songs of a week
    static constexpr const char* SCREENS[] = {"FreePlay", "FreePlayLandscape", "PracticeFreePlay", "TwoBopster"};
    return level.currentWeek > 0 && std::ranges::find(SCREENS, level.screenName) != std::end(SCREENS);
}

void FreePlayController::OnEnabled() {
    LevelController& level = *LevelController::ins;
    TakeMode(std::exchange(leftIn, std::nullopt).value_or(level.gameMode));
    tabHeaderController->LoadListTabHeader();
    FreePlayModeState state = GetModeState();
    if (IsLinked(level)) {
        level.screenName.clear();
        SongList songs = level.GetWeekSong(level.currentWeek);
        state = songs.empty() ? FreePlayModeState() : FreePlayModeState{ListSongController::MOD_SONGS, songs[0]->PackId()};
    }
    SelectListSong(state.lastTab, true, state.lastId, state.lastScrollIndex);

    static constexpr std::string_view SEARCH = "search_"; // others have asked for a song
    auto* scene = Scenes::Find<SceneController>();
    if (!scene || !scene->currentSubScreen.starts_with(SEARCH)) return;
    tabHeaderController->SearchFor(scene->currentSubScreen.substr(SEARCH.size()));
    scene->OnCloseSubScreen();
}
void FreePlayController::OnDisabled() {
    if (!isSearching) KeepPlace();
    if (object->GetAbove<Sheet>()->object->IsActive()) leftIn = gameMode; // the whole scene goes, and not this screen alone
}
void FreePlayController::OnBackButtonClick() {
    if (tabHeaderController->IsSearchOpen()) return tabHeaderController->CloseSearchContainer();
    if (auto* scene = Scenes::Find<SceneController>()) scene->OnCloseSubScreen();
    object->GetAbove<Sheet>()->Close();
}

// ---- what the list shows
void FreePlayController::SelectListSong(int tab, bool isForced, const std::string& id, int scrollIndex) {
    FreePlayModeState state = GetModeState();
    if (isForced || tab != state.lastTab || id != state.lastId) {
        isScrolledToTop = false;
        Keep({tab, id, scrollIndex});
        listSongController->loadListSong(tab, id, scrollIndex);
        return tabHeaderController->SetTabEnable(tab, id);
    }
    isScrolledToTop = !isScrolledToTop;
    isScrolledToTop ? listSongController->ScrollToTop() : listSongController->ScrollToBottom();
}
void FreePlayController::SearchSong(const std::string& text) {
    if (!isSearching) KeepPlace();
    isSearching = !text.empty();
    listSongController->OnSearchSong(text);
    if (!isSearching) listSongController->scroller->JumpTo(GetModeState().lastScrollIndex);
}
