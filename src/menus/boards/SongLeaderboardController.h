#pragma once
#include "core/GameMode.h"
#include "menus/boards/BoardView.h"

struct Song;

// The best players of a song, freely played or in the story.
class SongLeaderboardController : public BoardView {
public:
    static bool IsOffered(GameMode mode, const Song& song); // for songs that are played so

    void Show(const Song& song);

protected:
    std::string BoardName() const override { return "song-" + songId; }
    Page Known() const override;
    RoutineOf<News> Ask() override;

private:
    std::string songId;
};
