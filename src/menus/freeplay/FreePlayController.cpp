/*
 * Runs the screen with the song list: it picks the row templates for the game mode, restores the
 * stored tab and scroll position, and handles search and going back. The place is stored
 * separately for each mode, so TakeMode must set `gameMode` before GetModeState is asked.
 * StorePlace writes the position whenever scrolling stops, before a search and on leaving. During
 * a search it does nothing, as positions among the results mean nothing in the full list.
 */
#include "menus/freeplay/FreePlayController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/Sheet.h"
#include "engine/Scenes.h"
#include "engine/data/Json.h"
#include "flow/SceneController.h"
#include "menus/freeplay/FreePlayTabHeaderControllerNew.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/songs/ListSongController.h"
#include "songs/LevelController.h"
#include <algorithm>

COMPONENT(FreePlayController, Component);

void FreePlayController::Describe(Fields& fields) {
    fields(FIELD(listSongController))(FIELD(tabHeaderController))(FIELD(freePlaySettings))(FIELD(choice));
    fields.Command("OnBackButtonClick", &FreePlayController::OnBackButtonClick);
}

void FreePlayController::Wake() {
    // The list's own templates are saved before TakeMode overwrites them. Taken later, the rows of
    // some other mode would become the fallback.
    const ListSongController& list = *listSongController;
    ownRows.songTemplate = list.songPrefab;
    ownRows.songTemplateNew = list.songPrefabNew;
    ownRows.songAdsTemplate = list.songAdsPrefab;
    ownRows.songWithButtonPlayFullTemplate = list.songWithButtonPlayFullPrefab;
    ownRows.textNoticeSongTemplate = list.textNoticeSongPrefab;
    list.scroller->onStopped.Add(this, &FreePlayController::StorePlace); // at once, since the game may end at any moment
}

// ---- the place in the list
FreePlayModeState FreePlayController::GetModeState() const {
    FreePlayModeState state;
    // Text that can't be read as a state, such as that of a mode without a stored place, gives the
    // default state.
    return FromJson(PlayerDataKeys::GetFreePlayPlace(gameMode), state) ? state : FreePlayModeState();
}

void FreePlayController::Store(const FreePlayModeState& state) const {
    PlayerDataKeys::SetFreePlayPlace(gameMode, ToJson(state));
}

void FreePlayController::StorePlace() {
    if (isSearching) return; // keep the place from before the search
    // The stored state is read first so that tab and id survive; only the scroll index changes.
    FreePlayModeState state = GetModeState();
    state.lastScrollIndex = listSongController->scroller->NearestToStart();
    Store(state);
}

// ---- opening and closing
void FreePlayController::TakeMode(GameMode mode) {
    // Looks for the mode's own setting, then for that of FreePlay, and finally falls back on the
    // list's own rows.
    auto setting = std::ranges::find(freePlaySettings, mode, &FreePlaySetting::gameMode);
    if (setting == freePlaySettings.end())
        setting = std::ranges::find(freePlaySettings, GameMode::FreePlay, &FreePlaySetting::gameMode);
    const FreePlaySetting& wanted = setting == freePlaySettings.end() ? ownRows : *setting;
    ListSongController& list = *listSongController;
    // The fallback works for each template by itself: a setting that lacks only the ad row takes
    // just that one from `ownRows`.
    auto take = [&](auto& row, auto FreePlaySetting::*field) { row = wanted.*field ? wanted.*field : ownRows.*field; };
    take(list.songPrefab, &FreePlaySetting::songTemplate);
    take(list.songPrefabNew, &FreePlaySetting::songTemplateNew);
    take(list.songAdsPrefab, &FreePlaySetting::songAdsTemplate);
    take(list.songWithButtonPlayFullPrefab, &FreePlaySetting::songWithButtonPlayFullTemplate);
    take(list.textNoticeSongPrefab, &FreePlaySetting::textNoticeSongTemplate);
    // All choices are hidden first, so that the wanted one is the only one left. The general
    // `choice` stands in when the setting has none.
    for (auto& other : freePlaySettings) SetShown(other.choice, false);
    SetShown(choice, !wanted.choice);
    SetShown(wanted.choice, true);
    gameMode = mode;
    // Compared before the list takes the new mode, since afterwards the two would always be equal.
    bool isOtherMode = list.gameMode != mode;
    list.gameMode = mode;
    if (isOtherMode)
        list.ResetData();
    else
        list.PrepareListSong();
}

void FreePlayController::OnEnabled() {
    LevelController::ins->UpdateListSong(); // an event may have begun
    TakeMode(LevelController::ins->listMode());
    tabHeaderController->LoadListTabHeader();
    FreePlayModeState state = GetModeState();
    // A link to a song wins over the stored place and opens the song's pack, with the default
    // scroll index.
    if (SongRef linked = Catalogue::ins->FindSongOf(ModeSelectController::TakeLink().screenId))
        state = {ListSongController::MOD_SONGS, linked->PackId()};
    auto isThere = [&state](auto& tab) { return tab.type == state.lastTab && tab.modId == state.lastId; };
    if (std::ranges::none_of(tabHeaderController->items, isThere)) state = {}; // the catalogue no longer has this tab
    // Forced, because the state usually equals the stored one; otherwise this would count as a
    // second tap on the open tab and merely scroll.
    SelectListSong(state.lastTab, true, state.lastId, state.lastScrollIndex);
    SearchForAskedSong();
}

// Another screen may have asked for a song by the name of the sub-screen.
void FreePlayController::SearchForAskedSong() {
    auto* scene = Scenes::Find<SceneController>();
    if (!scene || !scene->currentSubScreen.starts_with(SceneController::SEARCH)) return;
    std::string text = scene->currentSubScreen.substr(SceneController::SEARCH.size());
    // The name is reset before the search starts, so that the next opening doesn't repeat it.
    scene->currentSubScreen = "FreePlay";
    tabHeaderController->SearchFor(text);
}

void FreePlayController::OnDisabled() {
    bool isSceneLeft = object->GetAbove<Sheet>()->object->IsActive();
    if (isSceneLeft && isSearching) ShowCurrentSong();
    // Comes last, to read the scroller after a possible jump to the current song. If `isSearching`
    // is still set, the earlier place stays stored.
    StorePlace();
}

void FreePlayController::ShowCurrentSong() {
    tabHeaderController->CloseSearchContainer();
    const SongList& songs = listSongController->listSongs;
    auto current = std::ranges::find(songs, LevelController::ins->GetCurrentSong());
    // A current song that isn't in this list leaves the scroller where it is.
    if (current != songs.end()) listSongController->scroller->JumpTo(int(current - songs.begin()));
}

void FreePlayController::OnBackButtonClick() {
    // While the search is open, going back closes only the search; it takes another click to leave
    // the screen.
    if (tabHeaderController->IsSearchOpen()) return tabHeaderController->CloseSearchContainer();
    if (auto* scene = Scenes::Find<SceneController>()) scene->OnCloseSubScreen();
    object->GetAbove<Sheet>()->Close();
}

// ---- what the list shows
void FreePlayController::SelectListSong(int tab, bool isForced, const std::string& id, int scrollIndex) {
    FreePlayModeState state = GetModeState();
    if (isForced || tab != state.lastTab || id != state.lastId) {
        isScrolledToTop = false;
        // Stored before the list loads, so that a StorePlace during loading already finds the new
        // tab.
        Store({tab, id, scrollIndex});
        listSongController->loadListSong(tab, id, scrollIndex);
        return tabHeaderController->SetTabEnable(tab, id);
    }
    // Selecting the open tab again goes to the top, once more to the bottom, and so on in turn.
    // Loading a tab starts this anew with the top.
    isScrolledToTop = !isScrolledToTop;
    if (isScrolledToTop)
        listSongController->ScrollToTop();
    else
        listSongController->ScrollToBottom();
}

void FreePlayController::SearchSong(const std::string& text) {
    // Must run before `isSearching` changes: the first letter stores the place in the full list,
    // and further letters store nothing.
    StorePlace();
    isSearching = !text.empty();
    listSongController->OnSearchSong(text);
    // Clearing the text brings back the full list at the place stored when the search began.
    if (!isSearching) listSongController->scroller->JumpTo(GetModeState().lastScrollIndex);
}
