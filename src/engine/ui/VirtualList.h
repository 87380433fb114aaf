#pragma once
#include "engine/ui/ScrollView.h"

class VirtualList;

// The object that shows a row of a VirtualList, and other rows later, as the list scrolls.
class CellView : public Component {
public:
    int dataIndex = -1;               // index of the row that this cell shows; -1: none
    virtual void RefreshCellView() {} // shows the row again, since its data has changed

private:
    friend class VirtualList;
    Ref<SceneObject> madeFrom; // the cell's template
};

// Provides the rows of a VirtualList.
class ListSource {
public:
    virtual ~ListSource() = default;
    virtual int CountCells(VirtualList& list) = 0;
    virtual float CellSize(VirtualList& list, int index) = 0;
    virtual CellView* CellAt(VirtualList& list, int index) = 0; // gets a cell from list.Take and fills it; null: shows no row
    virtual void OnCellClick(CellView&) {}                      // called for cells that are buttons
};

// A list of any length that only has objects for the visible rows. Rows may have different sizes and templates, and filling a row
// may refresh or reload the list. Rows are placed below one another or, in a horizontal list, side by side; a wide list may have
// several in a line. Without `content`, the list creates it.
class VirtualList : public ScrollView {
public:
    float gap = 0, paddingStart = 0, paddingEnd = 0;
    int mostInLine = 1;  // largest number of rows in a line; see `lineShare`
    float lineShare = 0; // least room for a row in a line, with its gap; 0: one row per line

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override { Fill(); }

    void SetSource(Ref<ListSource> source);  // shows the source's rows from the start
    void Reload(bool keepsPosition = false); // asks the source anew for all rows
    void Refresh();                          // calls RefreshCellView of each visible row
    // For ListSource::CellAt: gives an unused cell made from this template, or a new one, and activates it.
    CellView* Take(Ref<CellView> cellTemplate);
    void DropFreeCells(); // destroys the cells that show no row

    const std::vector<Ref<CellView>>& VisibleCells() const { return visible; } // in the order of their rows
    int FirstVisible() const;
    int NearestToStart() const;                // the row whose JumpTo would move the list the least
    void JumpTo(int index, float seconds = 0); // moves this row to the start of the view; index: limited to the rows that exist

protected:
    void Show() override;

private:
    float Along(Vec v) const { return isHorizontal ? v.x : v.y; }
    int CountFittingInLine() const;
    int NextLine(int index) const { return std::min(index - index % inLine + inLine, int(starts.size()) - 1); }
    void SetLength(SceneObject& object, float length) const;
    int RowAt(float distance) const; // first row of the line at this distance from the content's start
    void MakeContent();
    void Measure();
    void Fill(); // gives each row in sight a cell, and frees all other cells
    void FillOnce();
    void AddRow(int index);
    void Place(CellView& cell) const;
    void Free(CellView& cell);
    void FreeOutside(int first, int last);

    Ref<ListSource> source;
    std::vector<Ref<CellView>> visible, unused;
    Ref<CellView> taken;       // the cell for the row that is being filled
    int rowInMaking = -1;      // index of the row for which `taken` is being filled
    int inLine = 1;            // present number of rows in a line
    std::vector<float> starts; // distance of each row from the content's start; the last entry is behind the last row
    bool isFilling = false;
    bool isReloaded = false; // Reload was called while the rows were being filled
};
