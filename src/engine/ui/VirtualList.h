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
};

// A list of any length that holds only the rows in sight. Rows may differ in size and in template, and filling one may refresh or reload
// the list.
class VirtualList : public ScrollView {
public:
    float gap = 0, paddingStart = 0, paddingEnd = 0;

    void Describe(Fields& fields) override;
    void LateUpdate() override;

    void SetSource(Ref<ListSource> source); // shows it from its start
    void Reload(bool keepsPosition = false);
    void Refresh(); // each visible row shows its data anew
    CellView* Take(Ref<CellView> cellTemplate); // a free row made from this template, or a new one
    void DropFreeCells();

    const std::vector<Ref<CellView>>& VisibleCells() const { return visible; }
    int FirstVisible() const;
    void JumpTo(int index, float seconds = 0); // the row comes to the start; an index outside is taken as the nearest

private:
    Ref<ListSource> source;
    std::vector<Ref<CellView>> visible, unused;
    std::vector<float> starts; // of each row, and the end of the last
};
