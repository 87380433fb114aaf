#pragma once
#include "engine/Ref.h"

struct SongRef;

// Whoever plays a piece of a song in the menus. There need not be anybody.
class ISongPreview {
public:
    inline static Ref<ISongPreview> ins;
    virtual ~ISongPreview() = default;
    virtual void Preview(const SongRef& song) = 0;
};
