#pragma once
#include "core/GameMode.h"
#include "menus/boards/BoardView.h"

struct Song;

// The best players of a song, in free play and in the story.
class SongLeaderboardController : public BoardView {
public:
    static bool IsOffered(GameMode mode, const Song& song); // the song has a board in this mode

    void Show(const Song& song);

protected:
    std::string BoardName() const override { return "song-" + songId; }
    Page Known() const override;
    RoutineOf<Answer> Ask() override;

private:
    std::string songId;
};
