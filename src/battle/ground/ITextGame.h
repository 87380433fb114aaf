#pragma once
#include "engine/Ref.h"

// A small game in which the player spells a word while the opponent sings. The stage starts it; most scenes have none.
class ITextGame {
public:
    inline static Ref<ITextGame> ins;
    virtual ~ITextGame() = default;
    virtual void Play(int timeLimit) = 0; // timeLimit: seconds
};
