/*
 * Checks a list that holds cells only for the rows in sight and uses them again for others. Songs
 * is the source: the list asks it for the count, for sizes and for filled cells, and Songs in turn
 * gets a cell from the list with Take. Changing the names alone shows nothing; a test has to call
 * SetSource, Reload or Refresh afterwards. ExpectRightRows then compares what is visible with the
 * names, and onFilled lets a test step in while a cell is being filled.
 */
#include "engine/ui/VirtualList.h"
#include "Allocations.h"
#include "engine/ui/Button.h"
#include "engine/ui/MenuTest.h"

namespace {
struct Row : CellView {
    std::string shown;
    int refreshes = 0;

    void RefreshCellView() override { refreshes++; }
};

COMPONENT(Row, CellView);

// Rows of 100 units, and after every seventh one a narrow line of another template.
struct Songs : Component, ListSource {
    std::vector<std::string> names;
    Ref<CellView> song, line;
    std::function<void(Row&, int)> onFilled = [](Row&, int) {};
    int asked = 0;

    // Indices 7, 15, 23 and so on are lines, so eight entries together take 7 * 100 + 20 = 720
    // units.
    static bool IsLine(int index) { return index % 8 == 7; }

    int CountCells(VirtualList&) override { return int(names.size()); }

    // The comma counts the question before the size is returned; a test uses this to show that
    // scrolling asks for no sizes.
    float CellSize(VirtualList&, int index) override { return asked++, IsLine(index) ? 20 : 100; }

    CellView* CellAt(VirtualList& list, int index) override {
        // The cast relies on both templates being a Row. A cell may have shown another entry
        // before, so whatever belongs to an entry has to be set here again.
        auto* row = static_cast<Row*>(list.Take(IsLine(index) ? line : song));
        row->shown = names.at(std::size_t(index));
        // Called last, so that a test which changes the list or throws meets a cell that already
        // has its text.
        onFilled(*row, index);
        return row;
    }
};

COMPONENT(Songs, Component, ListSource);

class VirtualListTest : public MenuTest {
protected:
    VirtualList* list = Make<VirtualList>("List", canvas, {}, {400, 650});
    Songs* songs = canvas->Add<Songs>();
    std::string clicked;

    VirtualListTest() {
        for (auto* cell : {&songs->song, &songs->line}) {
            SceneObject* made = new SceneObject("Row");
            // Neither 100 nor 20, so a cell has the right height only if the list has applied
            // CellSize.
            made->size = {400, 50};
            made->Add<Button>();
            *cell = made->Add<Row>();
        }
        Fill(1000);
    }

    ~VirtualListTest() override {
        // The templates have no parent that would take them along, so they are destroyed here.
        for (auto& cell : {songs->song, songs->line}) cell->object->DestroyNow();
    }

    void Fill(int count, const std::string& prefix = "song ") {
        songs->names.clear();
        for (int i = 0; i < count; i++) songs->names.push_back(prefix + std::to_string(i));
    }

    // What the player sees has no holes and is in order, and each row shows its own data.
    void ExpectRightRows() {
        auto& cells = list->VisibleCells();
        ASSERT_FALSE(cells.empty());
        // A value no edge can reach; it marks that no cell has come before.
        float edge = 1e9f;
        for (auto& cell : cells) {
            Rect rect = cell->object->LocalRect();
            Vec at = cell->object->LocalAt() + list->content->LocalAt();
            // A cell has to begin one gap below the one before it. The first in sight has to reach
            // the upper edge, 650 / 2 = 325, except for a gap; entry 0 is exempt, since the
            // padding may lie above it.
            if (edge < 1e9f)
                EXPECT_NEAR(at.y + rect.high.y, edge - list->gap, 0.1);
            else if (cell->dataIndex > 0)
                EXPECT_GE(at.y + rect.high.y, 325 - list->gap);
            edge = at.y + rect.low.y;
            EXPECT_EQ(static_cast<Row&>(*cell).shown, songs->names.at(std::size_t(cell->dataIndex)));
            EXPECT_EQ(rect.Size().y, Songs::IsLine(cell->dataIndex) ? 20 : 100);
            EXPECT_TRUE(cell->IsActive());
        }
        // Unless the last entry is shown, the cells have to reach down to the lower edge.
        if (cells.back()->dataIndex + 1 < int(songs->names.size())) EXPECT_LE(edge, -325);
    }

    std::string First() { return static_cast<Row&>(*list->VisibleCells().front()).shown; }
};
} // namespace

TEST_F(VirtualListTest, RowsAreRightWhereverTheListStands) {
    list->gap = 10;
    list->paddingStart = list->paddingEnd = 30;
    list->SetSource(songs);
    ExpectRightRows();
    // Jumps in both directions, onto a narrow line and close to the end. From 994 on, the rows
    // need 5 * 100 + 20, five gaps of 10 and the padding of 30, together 600 units. That is less
    // than 650, so the list stops at its end and 994 can't be the first.
    for (int index : {0, 1, 7, 500, 13, 994, 999, 998, 8}) {
        SCOPED_TRACE(index);
        list->JumpTo(index);
        ExpectRightRows();
        if (index < 990) EXPECT_EQ(list->FirstVisible(), index);
        Step();
        ExpectRightRows();
    }
    EXPECT_LE(list->content->Children().size(), 12u); // rows are used again
    // Indices outside the list are taken as its ends. The jump lasts 12 frames, so 20 are enough.
    for (int index : {-1, 5000}) {
        list->JumpTo(index, 0.2f);
        Step(20);
        ExpectRightRows();
        EXPECT_EQ(list->Position().y, index < 0 ? 0 : 1);
    }
    EXPECT_EQ(list->VisibleCells().back()->dataIndex, 999);
}

TEST_F(VirtualListTest, ALongListCostsAFrameNoMoreThanAShortOne) {
    Fill(10000);
    list->SetSource(songs);
    Press({0, -300});
    Drag({0, -300}, {0, 300}, 0.1);
    Lift({0, 300});
    // By now the list has made the cells it needs, and what follows is measured in steady
    // scrolling.
    Step(30);
    std::size_t children = list->content->Children().size();
    songs->asked = 0;
    float before = list->Offset().y;
    long allocations = Allocations();
    Step(60);
    // Compared before the other checks, so that nothing they do is counted.
    EXPECT_EQ(Allocations(), allocations);
    // More than 500 units went by, so rows really did come and go while nothing was allocated.
    EXPECT_GT(list->Offset().y, before + 500);
    EXPECT_EQ(songs->asked, 0);
    EXPECT_EQ(list->content->Children().size(), children);
}

TEST_F(VirtualListTest, FillingARowMayChangeTheList) {
    // The row in use is chosen as soon as it is there, and all others show it.
    songs->onFilled = [&](Row&, int index) {
        // Rows 0 to 2 are there when row 3 asks for the refresh, so row 0 must be refreshed
        // exactly once.
        if (index == 3) list->Refresh();
    };
    list->SetSource(songs);
    ExpectRightRows();
    EXPECT_EQ(static_cast<Row&>(*list->VisibleCells()[0]).refreshes, 1);

    // A cell that changes the list while it is filled: it adds rows, or removes those that would be filled next.
    for (int count : {1200, 2, 0}) {
        bool isChanged = false;
        Fill(1000);
        songs->onFilled = [&](Row&, int index) {
            // The exchange is reached only for row 3 and is false only the first time, so the list
            // is changed once and the fills that follow run through.
            if (index != 3 || std::exchange(isChanged, true)) return;
            Fill(count, "other ");
            list->Reload(true);
        };
        list->Reload();
        // ExpectRightRows demands at least one cell, so the empty list is judged by its size
        // alone.
        if (count > 0) ExpectRightRows();
        // Rows 0 to 6 cover the 650 units and row 7 begins at 700, hence 7.
        EXPECT_EQ(list->VisibleCells().size(), count == 1200 ? 7u : std::size_t(count));
    }

    // A cell that reloads the list each time it is filled doesn't stop the game.
    Fill(1000);
    songs->onFilled = [&](Row&, int) { list->Reload(); };
    list->Reload();
    Step(3);

    // A cell that fails doesn't take the others along, and leaves nothing behind.
    songs->onFilled = [&](Row&, int index) {
        if (index == 2) throw std::runtime_error("a broken song");
    };
    list->Reload();
    // Ten more frames show that the failed row doesn't leave another cell behind each time.
    Step(10);
    EXPECT_EQ(list->VisibleCells().size(), 6u);
    EXPECT_LE(list->content->Children().size(), 12u);
}

TEST_F(VirtualListTest, AReloadKeepsThePlaceWhereItCan) {
    list->SetSource(songs);
    list->JumpTo(500);
    // Entry 500 comes after 62 groups of 720 units and four rows, so the offset is 45040. The 900
    // entries below still reach that far, but the 20 after them are only 1840 units long, and the
    // list has to move to their end.
    float offset = list->Offset().y;
    Fill(900, "new ");
    list->Reload(true);
    EXPECT_EQ(list->Offset().y, offset);
    EXPECT_EQ(First(), "new 500");
    Fill(20);
    list->Reload(true);
    ExpectRightRows();
    EXPECT_EQ(list->VisibleCells().back()->dataIndex, 19);
    // Without `true` the list goes back to its start.
    list->Reload();
    EXPECT_EQ(First(), "song 0");

    list->object->SetActive(false); // hidden, it only remembers
    Fill(900, "late ");
    list->Reload();
    list->JumpTo(100);
    EXPECT_TRUE(list->VisibleCells().empty());
    // No Step follows: the cells have to be there as soon as the list is active, at the place
    // asked for while it was hidden.
    list->object->SetActive(true);
    EXPECT_EQ(First(), "late 100");
}

TEST_F(VirtualListTest, APressedRowThatTurnsIntoAnotherOneIsntClicked) {
    songs->onFilled = [&](Row& row, int) {
        Button* button = row.Get<Button>();
        // Cells are used again, so without this a cell would collect one more listener each time
        // it is filled.
        button->onClick.RemoveListeners();
        button->onClick.Add(button, [this, &row] { clicked = row.shown; });
    };
    list->SetSource(songs);
    // Row 3 spans 25 to -75, so it lies under the middle of the list.
    Tap({0, 0});
    EXPECT_EQ(clicked, "song 3");
    Press({0, 0});
    Fill(1000, "other ");
    // The pressed cell now shows "other 3". Lifting the finger must not click an entry the player
    // never touched.
    list->Reload(true);
    Lift({0, 0});
    EXPECT_EQ(clicked, "song 3");
}

TEST_F(VirtualListTest, CanLieOnItsSide) {
    list->isHorizontal = true;
    list->isVertical = false;
    list->SetSource(songs);
    list->JumpTo(10);
    Step();
    EXPECT_EQ(list->FirstVisible(), 10);
    // Four cells of 100 fill the width of 400, and the fifth touches the right edge. The cell
    // before entry 10 touches the left edge but doesn't count.
    EXPECT_EQ(list->VisibleCells().size(), 5u);
    EXPECT_EQ(list->VisibleCells()[0]->object->LocalAt().x + list->content->LocalAt().x, -150);
}

TEST_F(VirtualListTest, AWideListHasSeveralRowsInALineAndKeepsItsPlaceWhenTurned) {
    list->mostInLine = 2;
    // Each 400 units of width allow one more cell in a line, up to mostInLine. A width of 400
    // gives one and 800 gives two; 4000 gives two as well, still 400 apart around the middle.
    list->lineShare = 400;
    list->SetSource(songs);
    list->JumpTo(100);
    auto places = [this] { // the first rows in sight, each as "number at x, y"
        std::string all;
        for (std::size_t i = 0; i < 3; i++) {
            CellView& cell = *list->VisibleCells()[i];
            Vec at = cell.object->LocalAt() + list->content->LocalAt();
            all += Join(cell.dataIndex, " at ", std::lround(at.x), ",", std::lround(at.y), "  ");
        }
        return all;
    };
    EXPECT_EQ(places(), "100 at 0,275  101 at 0,175  102 at 0,75  ");
    for (float width : {800.f, 4000.f}) {
        list->object->size.x = width;
        // The new width is noticed in the next frame, and entry 100 has to stay at the top
        // although its line has moved.
        Step();
        EXPECT_EQ(places(), "100 at -200,275  101 at 200,275  102 at -200,175  ") << width;
    }
    list->JumpTo(999);
    EXPECT_EQ(list->VisibleCells().back()->dataIndex, 999);
    EXPECT_EQ(list->Position().y, 1);
    songs->names.resize(3);
    list->Reload();
    EXPECT_EQ(list->VisibleCells().size(), 3u) << "the last line need not be full";
}
