#pragma once
#include "core/GameMode.h"
#include "songs/Song.h"

// What the player is asked before a song begins, in a way to play that must know more of him. The scene that offers its songs has
// it.
class SongQuestion {
public:
    virtual ~SongQuestion() = default;
    virtual bool IsFor(GameMode mode) const = 0;
    virtual void Ask(const SongRef& song, std::function<void()> play) = 0;
};
