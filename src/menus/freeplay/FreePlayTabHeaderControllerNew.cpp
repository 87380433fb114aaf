/*
 * Shows the row of tabs and turns taps, pins and searches into calls to the song screen. `allTabs`
 * holds the tabs of the mode, while `items` holds those on display, so a search can swap `items`
 * for a subset and bring the rest back later. Typed text passes through OnSearchSongValueChanged
 * to FreePlayController::SearchSong, whose results decide which mods keep a tab. A chosen tab goes
 * to SelectListSong, and SetTabEnable marks the selected one in both lists and brings the title
 * and the pin button in line with it.
 */
#include "menus/freeplay/FreePlayTabHeaderControllerNew.h"
#include "core/PlayMode.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "menus/boards/LeaderboardButtonController.h"
#include "menus/freeplay/FreePlayController.h"
#include "menus/songs/ListSongController.h"
#include <algorithm>

COMPONENT(FreePlayTabHeaderControllerNew, CellList);

void FreePlayTabHeaderControllerNew::Describe(Fields& fields) {
    fields(FIELD(tabPlayerInfoTemplate))(FIELD(tabAllTemplate))(FIELD(tabNewTemplate))(FIELD(tabFavoriteTemplate));
    fields(FIELD(tabHeaderTemplate))(FIELD(tabSeparateTemplate))(FIELD(pinModButton))(FIELD(pinModIcon))(FIELD(title));
    fields(FIELD(leaderboardButton));
    fields(FIELD(searchInputField))(FIELD(searchButton))(FIELD(closeSearchButton))(FIELD(freePlayController));
    fields.Command("OnClickPinModButton", &FreePlayTabHeaderControllerNew::OnClickPinModButton);
    fields.Command("OpenSearchContainer", &FreePlayTabHeaderControllerNew::OpenSearchContainer);
    fields.Command("CloseSearchContainer", &FreePlayTabHeaderControllerNew::CloseSearchContainer);
}

void FreePlayTabHeaderControllerNew::Wake() {
    searchInputField->onChanged.Add(this, &FreePlayTabHeaderControllerNew::OnSearchSongValueChanged);
    // Leaving the field empty closes it; with text in it, the field stays open and the search goes
    // on.
    searchInputField->onEnded.Add(this, [this](const std::string& text) {
        if (text.empty()) CloseSearchContainer();
    });
}

Ref<CellView> FreePlayTabHeaderControllerNew::TemplateFor(int index) {
    switch (items[index].type) {
    case FreePlayTabs::TAB_PLAYER_INFO: return tabPlayerInfoTemplate;
    case FreePlayTabs::TAB_SEPARATE: return tabSeparateTemplate;
    case ListSongController::ALL_SONGS: return tabAllTemplate;
    case ListSongController::NEWS_SONGS: return tabNewTemplate;
    case ListSongController::FAVOURITE_SONGS: return tabFavoriteTemplate;
    default: return tabHeaderTemplate;
    }
}

// ---- tabs
void FreePlayTabHeaderControllerNew::LoadListTabHeader() {
    // Make leaves the tabs inactive, so SetTabEnable has to follow before one looks selected.
    allTabs = FreePlayTabs::Make(freePlayController->gameMode);
    SetItems(allTabs);
}

void FreePlayTabHeaderControllerNew::ShowTabs(FreePlayTabs::List tabs) {
    items = std::move(tabs);
    scroller->Reload(true);
}

void FreePlayTabHeaderControllerNew::SetTabEnable(int type, const std::string& modId) {
    // During a search `items` is a separate, shorter copy, so both lists need the mark; otherwise
    // it would be lost when `allTabs` comes back.
    FreePlayTabs::Select(allTabs, type, modId);
    FreePlayTabs::Select(items, type, modId);
    auto selected = std::ranges::find(allTabs, true, &FreePlayTabHeaderData::active);
    // A pinned mod has two active tabs, and this finds the pinned one first; both have the same id
    // and text. Without a match the default tab is used, whose empty id gives the title of the
    // mode.
    selectedTab = selected == allTabs.end() ? FreePlayTabHeaderData() : *selected;
    title->text = selectedTab.modId.empty() ? Translated(PlayMode::Of(freePlayController->gameMode).label) : selectedTab.text;
    UpdatePinModButton();
    scroller->Reload(true);
    auto isSelected = [this](auto& cell) { return items[cell->dataIndex].active; };
    // The row only moves if no visible cell is active, so a pinned mod stays in view by either of
    // its tabs. The jump aims two tabs before the selected one: index 9 gives 7.
    if (selectedTab.type == ListSongController::MOD_SONGS && std::ranges::none_of(scroller->VisibleCells(), isSelected))
        scroller->JumpTo(int(std::ranges::find(items, true, &FreePlayTabHeaderData::active) - items.begin()) - 2);
}

void FreePlayTabHeaderControllerNew::OnChosen(const FreePlayTabHeaderData& tab) {
    // The card and the separators have types from 1000 up and lead to no songs.
    if (tab.type >= FreePlayTabs::TAB_PLAYER_INFO) return;
    bool wasSearching = IsSearchOpen();
    // Ending the search puts the song list back where it was, so it must come before the new tab
    // is opened, not after.
    CloseSearchContainer();
    if (wasSearching) { // all tabs are back: scroll to the chosen mod
        auto place = std::ranges::find(items, tab.modId, &FreePlayTabHeaderData::modId);
        scroller->JumpTo(int(place - items.begin()) - 2);
    }
    freePlayController->SelectListSong(tab.type, false, tab.modId);
}

// ---- pins
void FreePlayTabHeaderControllerNew::UpdatePinModButton() {
    bool isMod = selectedTab.type == ListSongController::MOD_SONGS;
    pinModButton->object->SetActive(isMod);
    // Hiding comes after Offer, so that for a mod the button is hidden whatever Offer has decided.
    if (leaderboardButton) leaderboardButton->Offer(freePlayController->gameMode);
    if (isMod) SetShown(leaderboardButton, false);
    bool isPinned = isMod && PlayerDataKeys::GetModPinStatus(freePlayController->gameMode, selectedTab.modId) > 0;
    pinModButton->colour = pinModIcon->colour = isPinned ? Colour::Hex(0x47ffed) : Colour();
}

void FreePlayTabHeaderControllerNew::OnClickPinModButton() {
    // Changes `allTabs` only; ShowTabs then copies the result into the row.
    FreePlayTabs::TogglePin(allTabs, freePlayController->gameMode, selectedTab.modId);
    UpdatePinModButton();
    ShowTabs(allTabs);
}

// ---- search
bool FreePlayTabHeaderControllerNew::IsSearchOpen() const { return searchInputField->object->IsActive(); }

void FreePlayTabHeaderControllerNew::ShowSearch(bool isOpen) {
    // The field's own active state is what IsSearchOpen reads, so there is no separate flag to
    // keep in step.
    searchInputField->object->SetActive(isOpen);
    closeSearchButton->SetActive(isOpen);
    searchButton->SetActive(!isOpen);
}

void FreePlayTabHeaderControllerNew::OpenSearchContainer() {
    ShowSearch(true);
    searchInputField->Focus();
}

void FreePlayTabHeaderControllerNew::SearchFor(const std::string& text) {
    ShowSearch(true);
    searchInputField->SetValue(text);
}

void FreePlayTabHeaderControllerNew::CloseSearchContainer() {
    searchInputField->SetValue("");
    ShowSearch(false);
}

void FreePlayTabHeaderControllerNew::OnSearchSongValueChanged(const std::string& text) {
    // The search has to run first, since the loop below reads the songs that it leaves in the
    // list.
    freePlayController->SearchSong(text);
    if (text.empty()) return ShowTabs(allTabs);
    std::vector<std::string> mods;
    // Adds one id per song, so a mod with three hits is in here three times; OfMods removes the
    // duplicates.
    for (auto& song : freePlayController->listSongController->listSongs) mods.push_back(song->PackId());
    ShowTabs(FreePlayTabs::OfMods(allTabs, mods));
}
