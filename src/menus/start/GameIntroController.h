#pragma once
#include "engine/Component.h"

// Plays a video that introduces something new, once for each, over the start screen. A start screen without one has none to show.
class GameIntroController : public Component {
public:
    inline static Ref<GameIntroController> ins;

    virtual void PreloadGameIntro() = 0; // the first one that is due
    virtual bool HasGameIntroAvailable() const = 0;
    virtual bool IsPreloaded() const = 0; // or can't be had
    virtual void PlayGameIntro() = 0;
};
