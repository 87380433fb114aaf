#pragma once
#include "engine/ui/VirtualList.h"
#include "songs/Song.h"

class Image;
class TabHeader;
class Text;

// A song of the set list: who sings it, how fast it is, and how well the player knows it.
class SetListRow : public CellView {
public:
    Ref<Text> title, info;
    Ref<Image> face, mark;
    SongRef song;

    void Describe(Fields& fields) override;
    void RefreshCellView() override;
};

// The line above the songs of a week.
class SetListWeek : public CellView {
public:
    Ref<Text> title;
    void Describe(Fields& fields) override;
};

// All songs, week by week, each of which can be played at once with the chosen difficulty.
class SetList : public Component, public ListSource {
public:
    Ref<VirtualList> list;
    Ref<SetListRow> row;
    Ref<SetListWeek> week;
    std::vector<Ref<TabHeader>> difficulties; // from easy to hell

    void Describe(Fields& fields) override;
    void Start() override;
    void Play(const SongRef& song);
    int CountCells(VirtualList&) override { return int(lines.size()); }
    float CellSize(VirtualList& list, int index) override;
    CellView* CellAt(VirtualList& list, int index) override;

private:
    struct Line {
        SongRef song;
        bool isWeek; // stands above this song
    };
    std::vector<Line> lines;
};
