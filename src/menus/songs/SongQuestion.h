#pragma once
#include "core/GameMode.h"
#include "songs/Song.h"

// A question to the player before a song begins, in modes that need an answer. It belongs to the scene that offers the songs of
// such a mode.
class SongQuestion {
public:
    virtual ~SongQuestion() = default;
    virtual bool IsFor(GameMode mode) const = 0;
    virtual void Ask(const SongRef& song, std::function<void()> play) = 0; // calls `play` once the player has answered
};
