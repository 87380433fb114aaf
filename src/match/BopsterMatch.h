#pragma once
#include "match/PlayScore.h"

// What one of two players at one phone has come to.
struct BopsterPlayerState : PlayScore {
    std::string Tag; // by which the result names him
};

enum class TwoPlayerResult : int { Draw, FirstPlayerWin, SecondPlayerWin };

struct BopsterMatchResult {
    BopsterPlayerState FirstPlayer, SecondPlayer; // at the bottom of the screen, and opposite

    TwoPlayerResult Result() const {
        if (FirstPlayer.points == SecondPlayer.points) return TwoPlayerResult::Draw;
        return FirstPlayer.points > SecondPlayer.points ? TwoPlayerResult::FirstPlayerWin : TwoPlayerResult::SecondPlayerWin;
    }
};
