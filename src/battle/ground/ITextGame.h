#pragma once
#include "engine/Ref.h"

// A word that the player puts together while the opponent sings. There need not be one; the stage says when it is time.
class ITextGame {
public:
    inline static Ref<ITextGame> ins;
    virtual ~ITextGame() = default;
    virtual void Play(int timeLimit) = 0; // seconds
};
