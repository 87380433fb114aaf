#pragma once
#include "engine/ui/VirtualList.h"

class Image;
class Text;

// A row of the set list.
class SetListRow : public CellView {
public:
    Ref<Text> title, info;
    Ref<Image> icon;
    void Describe(Fields& fields) override;
};

// What the street band could play, if the night were long enough: a list to throw about.
class SetList : public Component, public ListSource {
public:
    Ref<VirtualList> list;
    Ref<CellView> row;

    void Describe(Fields& fields) override;
    void Start() override;
    int CountCells(VirtualList& list) override;
    float CellSize(VirtualList& list, int index) override;
    CellView* CellAt(VirtualList& list, int index) override;
};
