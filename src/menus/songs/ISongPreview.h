#pragma once
#include "engine/Ref.h"

struct SongRef;

// Plays a song in the menus, before the player chooses it.
class ISongPreview {
public:
    inline static Ref<ISongPreview> ins; // null: the present scene can't play songs
    virtual ~ISongPreview() = default;
    virtual void Preview(const SongRef& song) = 0;
};
