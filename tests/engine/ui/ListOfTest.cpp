/*
 * Runs a typed list through a VirtualList: items set on the list appear in cells made after a
 * template, and a tap on a cell's Button comes back as OnChosen with the item. It also checks that
 * a template for another item type is reported as an error and shows nothing.
 */
#include "engine/ui/ListOf.h"
#include "engine/ui/Button.h"
#include "engine/ui/MenuTest.h"

namespace {
class WordCell : public CellOf<std::string> {
public:
    void Show() override { object->name = item; }
};

class NumberCell : public CellOf<int> {
public:
    void Show() override {}
};

class WordList : public ListOf<std::string> {
public:
    std::string chosen;

    // The word is a reference and is read after SetItems has replaced the items, so the test
    // notices if it doesn't outlive them.
    void OnChosen(const std::string& word) override {
        SetItems({"other"}); // the cell that was touched shows something else by now
        chosen += word;
    }
};

COMPONENT(WordCell, CellView);
COMPONENT(NumberCell, CellView);
COMPONENT(WordList, CellList);
} // namespace

TEST_F(MenuTest, AListShowsItsItemsAndHearsWhichOneIsTouched) {
    auto* list = Make<WordList>("List", canvas, {}, {100, 300});
    list->scroller = Make<VirtualList>("Scroller", list->object, {}, {100, 300});
    auto makeCell = [](auto* kind) {
        auto* cell = (new SceneObject("Cell"))->Add<std::remove_pointer_t<decltype(kind)>>();
        cell->object->size = {100, 100};
        cell->object->template Add<Button>();
        return cell;
    };
    // The null pointers only tell makeCell a type. The templates have no parent, so these two
    // pointers own them, and they have to live while the list uses them.
    std::unique_ptr<SceneObject> word(makeCell((WordCell*)nullptr)->object), number(makeCell((NumberCell*)nullptr)->object);
    list->cellView = word->Get<CellView>();
    list->SetItems({"one", "two", "three", "four"});
    Step();
    // Three cells of 100 fill the 300 units, and the fourth touches the lower edge, which counts
    // as visible. The second spans 50 to -50, so a tap in the middle finds "two".
    EXPECT_EQ(list->scroller->VisibleCells().size(), 4u);
    Tap({0, 0});
    EXPECT_EQ(list->chosen, "two");
    EXPECT_EQ(list->scroller->VisibleCells()[0]->object->name, "other");

    EXPECT_EQ(errors, "");
    list->cellView = number->Get<CellView>();
    list->SetItems({"one"});
    EXPECT_NE(errors.find("CellOf"), errors.npos) << "a cell for numbers can't show words";
    EXPECT_TRUE(list->scroller->VisibleCells().empty());
}
