#pragma once
#include "engine/ui/VirtualList.h"

// A cell that shows one thing of a list.
template <class Item> class CellOf : public CellView {
public:
    Item item{};
    virtual void Show() = 0; // the item, also once it has changed
    void RefreshCellView() override { Show(); }
};

// What all lists of things have in content: where the cells are, and what they are made from.
class CellList : public Component, public ListSource {
public:
    Ref<VirtualList> scroller;
    Ref<CellView> cellView;

    void Describe(Fields& fields) override;
    float CellSize(VirtualList& list, int index) override; // as the template is

protected:
    virtual Ref<CellView> TemplateFor(int) { return cellView; } // for lists with cells of several kinds
};

// The base of lists of things of one type. A list says what is in it with `SetItems`, its cells say what each looks like, and a
// touch on a cell that is a button comes to `OnChosen`.
template <class Item> class ListOf : public CellList {
public:
    std::vector<Item> items;

    void SetItems(std::vector<Item> shown) { // from the first one on
        items = std::move(shown);
        scroller->SetSource(this);
    }
    virtual void OnChosen(const Item&) {}

    int CountCells(VirtualList&) override { return int(items.size()); }
    CellView* CellAt(VirtualList& list, int index) override {
        auto* cell = dynamic_cast<CellOf<Item>*>(list.Take(TemplateFor(index)));
        if (!cell) throw NoneError(TypeName<CellOf<Item>>());
        cell->item = items[std::size_t(index)];
        cell->Show();
        return cell;
    }
    void OnCellClick(CellView& cell) override {
        Item chosen = static_cast<CellOf<Item>&>(cell).item; // the cell may show another one by the end
        OnChosen(chosen);
    }
};
