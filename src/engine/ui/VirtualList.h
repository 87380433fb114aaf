#pragma once
#include "engine/ui/ScrollView.h"

class VirtualList;

// One row of a list. It is used again for other rows as the list moves.
class CellView : public Component {
public:
    int dataIndex = -1;
    virtual void RefreshCellView() {} // shows its row anew

private:
    friend class VirtualList;
    Ref<SceneObject> madeFrom;
};

// Says what a list shows.
class ListSource {
public:
    virtual ~ListSource() = default;
    virtual int CountCells(VirtualList& list) = 0;
    virtual float CellSize(VirtualList& list, int index) = 0;
    virtual CellView* CellAt(VirtualList& list, int index) = 0; // takes one with `Take` and fills it
    virtual void OnCellClick(CellView&) {}                      // of cells that are buttons
};

// A list of any length that holds only the rows in sight. Rows may differ in size and in template, and filling one may refresh or
// reload the list. Rows lie below one another, or beside one another where the list is horizontal; a wide list may have several
// of them in a line. Without a `content` it makes its own.
class VirtualList : public ScrollView {
public:
    float gap = 0, paddingStart = 0, paddingEnd = 0;
    int mostInLine = 1;  // as many of them as there is room for
    float lineShare = 0; // the room that each needs for that, with its gap

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override { Fill(); }

    void SetSource(Ref<ListSource> source); // shows it from its start
    void Reload(bool keepsPosition = false);
    void Refresh();                             // each visible row shows its data anew
    CellView* Take(Ref<CellView> cellTemplate); // a free row made from this template, or a new one; it is active from here on
    void DropFreeCells();

    const std::vector<Ref<CellView>>& VisibleCells() const { return visible; } // in their order
    int FirstVisible() const;
    int NearestToStart() const;                // a JumpTo there moves the list the least
    void JumpTo(int index, float seconds = 0); // the row comes to the start; an index outside is taken as the nearest

protected:
    void Show() override;

private:
    float Along(Vec v) const { return isHorizontal ? v.x : v.y; }
    int CountFittingInLine() const;
    int NextLine(int index) const { return std::min(index - index % inLine + inLine, int(starts.size()) - 1); }
    void SetLength(SceneObject& object, float length) const;
    int RowAt(float distance) const; // from the content's start; the nearest one, and the first of its line
    void MakeContent();
    void Measure();
    void Fill();
    void FillOnce();
    void AddRow(int index);
    void Place(CellView& cell) const;
    void Free(CellView& cell);
    void FreeOutside(int first, int last);

    Ref<ListSource> source;
    std::vector<Ref<CellView>> visible, unused;
    Ref<CellView> taken; // for the row that is being filled
    int rowInMaking = -1, inLine = 1;
    std::vector<float> starts; // of each row, and of a line that would follow the last
    bool isFilling = false, isReloaded = false;
};
