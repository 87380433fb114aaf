#pragma once
#include "engine/Ref.h"

struct SongRef;

// Plays a song in the menus, before the player chooses it. `ins` may be null.
class ISongPreview {
public:
    inline static Ref<ISongPreview> ins;
    virtual ~ISongPreview() = default;
    virtual void Preview(const SongRef& song) = 0;
};
