/*
 * Shows long lists with few objects by giving cells only to the rows in sight. Measure asks the
 * source for the number and sizes of the rows and fills `starts`, on which finding and placing
 * rows depend, so it has to run before rows are added. Show moves the content and then fills it:
 * cells out of sight go to `unused`, and the source fills new rows with cells it gets from Take. A
 * source may reload or scroll the list meanwhile, which Fill notices and answers with another
 * round, up to a limit.
 */
#include "engine/ui/VirtualList.h"
#include "engine/Lifecycle.h"
#include "engine/ui/Button.h"
#include <algorithm>

COMPONENT(CellView, Component);
COMPONENT(VirtualList, ScrollView);

void VirtualList::Describe(Fields& fields) {
    fields(FIELD(gap))(FIELD(paddingStart))(FIELD(paddingEnd))(FIELD(mostInLine))(FIELD(lineShare));
}

void VirtualList::Wake() {
    ScrollView::Wake();
    MakeContent();
}

// ---- the rows' places
void VirtualList::SetLength(SceneObject& o, float length) const {
    (isHorizontal ? o.size.x : o.size.y) += length - Along(o.RectSize());
}

void VirtualList::MakeContent() {
    if (content) return;
    content = new SceneObject("Content", object);
    content->anchorLow = {0, 0};
    content->anchorHigh = isHorizontal ? Vec{0, 1} : Vec{1, 0};
}

void VirtualList::Measure() {
    MakeContent();
    int count = source ? source->CountCells(*this) : 0;
    inLine = CountFittingInLine();
    starts.clear();
    float start = paddingStart;
    // Rows in a line share one start, and the longest of them decides where the next line begins.
    // With two in a line, sizes 40, 60 and 50, a gap of 10 and a `paddingStart` of 5, `starts`
    // becomes 5, 5, 75, 135.
    for (int i = 0; i < count; i += inLine) {
        float longest = 0;
        for (int k = i; k < std::min(i + inLine, count); k++) {
            longest = std::max(longest, source->CellSize(*this, k));
            starts.push_back(start);
        }
        start += longest + gap;
    }
    starts.push_back(start);
    SetLength(*content, starts.back() - (count > 0 ? gap : 0) + paddingEnd);
}

int VirtualList::CountFittingInLine() const {
    Vec room = object->RectSize();
    return lineShare <= 0 ? 1 : std::clamp(int((isHorizontal ? room.y : room.x) / lineShare), 1, std::max(1, mostInLine));
}

int VirtualList::RowAt(float distance) const {
    auto after = std::upper_bound(starts.begin(), starts.end(), distance);
    // The last entry of `starts` is no row, hence the 2. For starts 5, 5, 75, 135 and two in a
    // line, a distance of 20 finds row 1, which is then taken back to row 0, the first of its
    // line.
    int row = std::clamp(int(after - starts.begin()) - 1, 0, std::max(0, int(starts.size()) - 2));
    return row - row % inLine;
}

int VirtualList::FirstVisible() const {
    return RowAt(Along(Offset()) + paddingStart + 0.5f); // 0.5: a row that has scrolled out completely doesn't count
}

int VirtualList::NearestToStart() const {
    float start = Along(Offset()) + paddingStart;
    int row = RowAt(start), next = NextLine(row);
    bool isNextNearer = next + 1 < int(starts.size()) && starts[next] - start < start - starts[row];
    return isNextNearer ? next : row;
}

void VirtualList::JumpTo(int index, float seconds) {
    if (starts.size() < 2) return;
    float start = starts[std::clamp(index, 0, int(starts.size()) - 2)] - paddingStart;
    ScrollTo(isHorizontal ? Vec{start, 0} : Vec{0, start}, seconds);
}

void VirtualList::Place(CellView& cell) const {
    SceneObject& shown = *cell.object;
    std::size_t i = std::size_t(cell.dataIndex);
    // Rows become as long as the longest in their line, without the gap behind it.
    SetLength(shown, starts[NextLine(cell.dataIndex)] - starts[i] - gap);
    // With three in a line and a `lineShare` of 100, this gives -100, 0 and 100, counted from the
    // template's place.
    float aside = (cell.dataIndex % inLine - float(inLine - 1) / 2) * lineShare;
    shown.at = cell.madeFrom->at + (isHorizontal ? Vec{0, -aside} : Vec{aside, 0});
    Rect whole = content->LocalRect(), own = shown.LocalRect();
    Vec at = shown.LocalAt();
    if (isHorizontal)
        at.x = whole.low.x + starts[i] - own.low.x;
    else
        at.y = whole.high.y - starts[i] - own.high.y;
    shown.SetLocalAt(at);
}

// ---- the rows in sight
void VirtualList::SetSource(Ref<ListSource> other) {
    source = other;
    Reload();
}

void VirtualList::Reload(bool keepsPosition) {
    isReloaded = true;
    // An empty range frees all cells, since their indexes may not fit the source's rows any more.
    FreeOutside(0, -1);
    Measure();
    Vec kept = keepsPosition ? Inside(Offset()) : Vec{};
    // SetOffset would stop a throw, so it is left out if the offset needn't change.
    if (kept == Offset())
        Show();
    else
        SetOffset(kept);
}

void VirtualList::Refresh() {
    for (std::size_t i = 0; i < visible.size(); i++) // a row may reload the list
        if (CellView* cell = visible[i].Get()) Guarded(cell, "RefreshCellView", [&] { cell->RefreshCellView(); });
}

void VirtualList::Show() {
    if (inLine != CountFittingInLine()) { // the screen has been turned
        // Must be found before Reload, which measures with the new number of rows in a line and
        // goes back to the start.
        int first = NearestToStart();
        Reload();
        return JumpTo(first);
    }
    ScrollView::Show();
    Fill();
}

// Filling a row may reload or scroll the list. If it does, the visible rows are filled again.
void VirtualList::Fill() {
    constexpr int MOST_ROUNDS = 4; // so that a source that reloads each time doesn't block the game
    // A reload or scroll by the source leads back here while the loop below runs; the loop then
    // deals with it.
    if (isFilling || !IsActive() || !source) return;
    isFilling = true;
    for (int round = 0; round < MOST_ROUNDS; round++) {
        Vec seen = Offset();
        isReloaded = false;
        FillOnce();
        if (!isReloaded && seen == Offset()) break;
    }
    isFilling = false;
}

void VirtualList::FillOnce() {
    float start = Along(Offset());
    int first = RowAt(start), last = starts.size() < 2 ? -1 : NextLine(RowAt(start + Along(object->RectSize()))) - 1;
    FreeOutside(first, last);
    for (int i = first; i <= last && !isReloaded; i++)
        if (std::ranges::none_of(visible, [i](auto& cell) { return cell && cell->dataIndex == i; })) AddRow(i);
}

void VirtualList::AddRow(int index) {
    CellView* made = nullptr;
    rowInMaking = index;
    Guarded(this, "CellAt", [&] { made = source->CellAt(*this, index); });
    // `taken` counts, not `made`: a cell that was taken goes back to `unused` even if CellAt gave
    // null.
    Ref<CellView> cell = std::exchange(taken, nullptr);
    if (!cell) return;
    if (!made || isReloaded) return Free(*cell); // the reload may have changed this row
    Place(*cell);
    // Keeps `visible` sorted: row 4 goes in before row 5 if 2, 3 and 5 are there.
    auto next = std::ranges::find_if(visible, [index](auto& other) { return other && other->dataIndex > index; });
    if (next == visible.end())
        cell->object->PutLast(); // keeps the drawing order, in which rows may overlap their neighbours
    else
        cell->object->PutFirst();
    visible.insert(next, cell);
}

CellView* VirtualList::Take(Ref<CellView> cellTemplate) {
    if (taken) Free(*taken);
    SceneObject* from = cellTemplate->object;
    auto free = std::ranges::find_if(unused, [from](auto& cell) { return cell && cell->madeFrom == from; });
    if (free == unused.end()) {
        taken = from->Clone(content.Get())->Get<CellView>();
        taken->madeFrom = from;
        // Added only when the cell is made, so reuse doesn't add a second call per click.
        if (auto* button = taken->Get<Button>())
            button->onClick.Add(taken.Get(), [this, cell = taken.Get()] { source->OnCellClick(*cell); });
    } else {
        taken = *free;
        unused.erase(free);
    }
    taken->dataIndex = rowInMaking;
    taken->object->SetActive(true);
    return taken.Get();
}

void VirtualList::Free(CellView& cell) {
    Control::CancelBelow(cell.object);
    cell.dataIndex = -1;
    unused.push_back(&cell);
    cell.object->SetActive(false);
}

void VirtualList::FreeOutside(int first, int last) {
    for (std::size_t i = 0; i < visible.size();) {
        // A copy, since the entry is erased before the cell is freed.
        Ref<CellView> cell = visible[i];
        if (cell && cell->dataIndex >= first && cell->dataIndex <= last) {
            i++;
            continue;
        }
        visible.erase(visible.begin() + std::ptrdiff_t(i));
        if (cell) Free(*cell);
    }
}

void VirtualList::DropFreeCells() {
    for (auto& cell : unused)
        if (cell) cell->object->Destroy();
    unused.clear();
}
