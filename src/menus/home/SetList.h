#pragma once
#include "engine/ui/ListOf.h"
#include "songs/Song.h"

class Image;
class TabHeader;
class Text;

// A line of the set list: a song, or the week to which those below belong.
struct SetListLine {
    SongRef song;
    bool isWeek; // stands above this song
};

// A song of the set list: who sings it, how fast it is, and how well the player knows it.
class SetListRow : public CellOf<SetListLine> {
public:
    Ref<Text> title, info;
    Ref<Image> face, mark;

    void Describe(Fields& fields) override;
    void Show() override;
};

// The line above the songs of a week.
class SetListWeek : public CellOf<SetListLine> {
public:
    Ref<Text> title;

    void Describe(Fields& fields) override;
    void Show() override;
};

// All songs, week by week, each of which can be played at once with the chosen difficulty.
class SetList : public ListOf<SetListLine> {
public:
    Ref<SetListWeek> weekView;
    std::vector<Ref<TabHeader>> difficulties; // from easy to hell

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void OnChosen(const SetListLine& line) override; // plays it

protected:
    Ref<CellView> TemplateFor(int index) override;

private:
    GameMode gameMode = GameMode::FreePlay; // in force when it opened
};
