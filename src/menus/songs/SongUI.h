#pragma once
#include "engine/Callback.h"
#include "engine/ui/VirtualList.h"
#include "match/PlayCounts.h"
#include "songs/Song.h"

// What a list knows of a song when it fills a cell.
struct SongCellInfo {
    std::string number = {}; // of its row; empty: it has none
    SongRef song = {};
    int stars = 0; // of its best play
    int adsLeft = 0, adsInAll = 0;
    bool isFavorite = false, isUnlocked = false;
};

// A song in a list. Each way to play has cells of its own; this base only knows its song.
class SongUI : public CellView {
public:
    SongCellInfo info;
    GameMode gameMode = GameMode::FreePlay; // set before the cell is filled
    Event<> onClickSong;

    virtual void SetInfo(const SongCellInfo& shown) { info = shown; }
    virtual void SetRating(RatingLevel) {}
    virtual void DisplayRatingAnimation(Callback onEnd, RatingLevel) { onEnd(); } // how it gets a new rating
    virtual void AllowSongLeaderboard(std::function<void(const SongRef&)>) {}     // by a button; without a function it has none
    void RefreshCellView() override { SetInfo(info); }
};
