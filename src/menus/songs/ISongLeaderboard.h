#pragma once

struct Song;

// Whoever shows the best players of a song.
class ISongLeaderboard {
public:
    virtual ~ISongLeaderboard() = default;
    virtual void Show(const Song& song) = 0;
};
