#pragma once
#include "engine/ui/VirtualList.h"

// A cell of a list that shows one item.
template <class Item> class CellOf : public CellView {
public:
    Item item{};
    virtual void Show() = 0; // shows `item`; called whenever `item` has changed
    void RefreshCellView() override { Show(); }
};

// The part of ListOf that content sees: the list's scroller and the template of its cells.
class CellList : public Component, public ListSource {
public:
    Ref<VirtualList> scroller;
    Ref<CellView> cellView;

    void Describe(Fields& fields) override;
    float CellSize(VirtualList& list, int index) override; // all cells are as large as their template

protected:
    virtual Ref<CellView> TemplateFor(int) { return cellView; } // override it for lists with several kinds of cells
};

// Base of lists of things of one type. A list says what it contains with `SetItems`, its cells show the items, and touching a
// cell that is a button calls `OnChosen`.
template <class Item> class ListOf : public CellList {
public:
    std::vector<Item> items;

    void SetItems(std::vector<Item> shown) { // shows these items from the first one on
        items = std::move(shown);
        scroller->SetSource(this);
    }
    virtual void OnChosen(const Item&) {}

    int CountCells(VirtualList&) override { return int(items.size()); }
    CellView* CellAt(VirtualList& list, int index) override {
        auto* cell = dynamic_cast<CellOf<Item>*>(list.Take(TemplateFor(index)));
        if (!cell) throw NoneError(TypeName<CellOf<Item>>());
        cell->item = items[index];
        cell->Show();
        return cell;
    }
    void OnCellClick(CellView& cell) override {
        Item chosen = static_cast<CellOf<Item>&>(cell).item; // copied, since the cell may show another item before OnChosen ends
        OnChosen(chosen);
    }
};
