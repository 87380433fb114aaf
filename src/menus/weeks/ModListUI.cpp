/*
 * Fills the list with rows from ModRows and keeps its selection in step with WeekSelect's page.
 * Clicks on a row and turns of the page both end in OnClickWeekItem, which reshapes the rows,
 * scrolls and tells the page. A search swaps the rows for a flat list of hits, and an emptied
 * field brings the mods back through ReloadData.
 */
#include "menus/weeks/ModListUI.h"
#include "core/GameStatic.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "engine/ui/InputField.h"
#include "menus/weeks/ModRows.h"
#include "menus/weeks/WeekProgressionItem.h"
#include "menus/weeks/WeekSelect.h"
#include "songs/LevelController.h"
#include "songs/Weeks.h"
#include <algorithm>

COMPONENT(ModListUI, CellList);

void ModListUI::Describe(Fields& fields) {
    fields(FIELD(searchInputField))(FIELD(searchButton))(FIELD(closeSearchButton))(FIELD(informText))(FIELD(requestSongButton));
    fields.Command("OpenSearch", &ModListUI::OpenSearch).Command("CloseSearch", &ModListUI::CloseSearch);
    fields.Command("OnClickRequestSongButton", &ModListUI::OnClickRequestSongButton);
}

void ModListUI::Wake() { searchInputField->onChanged.Add(this, &ModListUI::OnSearchValueChanged); }

void ModListUI::Start() {
    ins = this;
    selectedWeek = LevelController::ins->currentWeek;
    scroller->SetSource(this);
    ReloadData();
}

void ModListUI::OnEnabled() {
    // Before Start the scroller has no source; Start fills the list itself.
    if (!ins) return;
    CloseSearch();
    ReloadData(); // there may be other weeks now
}

void ModListUI::ReloadData() {
    items = ModRows::OfMods(LevelController::ins->weeksInfo);
    // selectedWeek is -1 during the call, so this counts as a first choice of the week, which
    // never folds its mod.
    OnClickWeekItem(std::exchange(selectedWeek, -1));
}

// ---- the selected week
void ModListUI::OnSelectWeekItem(int week) {
    if (week != selectedWeek) OnClickWeekItem(week);
}

void ModListUI::OnClickWeekItem(int week) {
    constexpr int BEFORE = 2, IN_SIGHT = 5; // rows above the selected one; rows on the screen
    ModRows::Choose(items, LevelController::ins->weeksInfo, week, week == selectedWeek);
    // Set before the page is told: SelectWeek can come back through OnSelectWeekItem, which stops
    // only if the week is selected by then.
    selectedWeek = week;
    scroller->Reload(true);
    // Leaves two rows in sight above the selected one, except near the ends. Of 10 rows, place 7
    // scrolls to 5, and so does place 9; place 1 scrolls to 0. In a list of fewer than five rows
    // the inner max keeps the upper bound at 0, as std::clamp needs its bounds in order.
    if (int place = ModRows::PlaceOf(items, week); place >= 0)
        scroller->JumpTo(std::clamp(place - BEFORE, 0, std::max(int(items.size()) - IN_SIGHT, 0)), 0.5f);
    if (auto& page = WeekSelect::ins) page->SelectWeek(week);
}

CellView* ModListUI::CellAt(VirtualList& list, int index) {
    auto* cell = static_cast<WeekProgressionItem*>(ListOf::CellAt(list, index));
    bool isSelected = cell->item.week == selectedWeek;
    cell->SetWeekSelected(isSelected);
    cell->DisableAllLine();
    if (isSelected) DrawLinks(*cell);
    return cell;
}

void ModListUI::DrawLinks(WeekProgressionItem& cell) const {
    constexpr float STEP = 200; // distance between two rows, in units of a cell's lines
    cell.DrawLinks([&](const std::string& id) -> std::optional<WeekProgressionItem::Link> {
        // Searches the rows now in the list, so a week without a row gets no line. From place 4 to
        // place 6 the distance is 2 and the way 400; to place 3 they are -1 and -200.
        auto next = std::ranges::find(items, id, &WeekInfo::weekId);
        if (next == items.end()) return {};
        int distance = int(next - items.begin()) - ModRows::PlaceOf(items, cell.item.week);
        return WeekProgressionItem::Link{
            {STEP * distance, 0}, distance, Weeks::IsWeekUnlocked(CurrentPlay::ins->gameMode(), next->week)};
    });
}

// ---- search
void ModListUI::ShowSearch(bool isOpen) {
    searchInputField->object->SetActive(isOpen);
    closeSearchButton->SetActive(isOpen);
    searchButton->SetActive(!isOpen);
}

void ModListUI::OpenSearch() {
    ShowSearch(true);
    searchInputField->Focus();
}

void ModListUI::CloseSearch() {
    searchInputField->SetValue("");
    ShowSearch(false);
}

bool ModListUI::IsSearchOpen() const { return searchInputField->object->IsActive(); }

void ModListUI::OnSearchValueChanged(const std::string& text) {
    if (text.empty()) {
        ReloadData();
    } else {
        items = ModRows::OfSongs(LevelController::ins->listSong, text);
        scroller->Reload();
    }
    SetShown(informText, items.empty());
    SetShown(requestSongButton, items.empty() && !GameConfig::GAME_URL().empty());
}

void ModListUI::OnClickRequestSongButton() {
    auto ask = [] {
        GameStatic::openStore();
        CommonPopup::ins()->Hide();
    };
    CommonPopup* popup = CommonPopup::ins();
    popup->Show("",
                Translated("Please rate 5 star and name the song you miss in your review. We will try to add it as soon as "
                           "possible!"),
                {{Translated("Yes"), ask}, {Translated("No"), popup, &CommonPopup::Hide}}, true);
}
