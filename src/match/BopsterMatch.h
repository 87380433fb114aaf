#pragma once
#include "match/PlayScore.h"

// The score of one of two players on one phone.
struct BopsterPlayerState : PlayScore {
    std::string Tag; // the player's name on the result screen
};

enum class TwoPlayerResult : int { Draw, FirstPlayerWin, SecondPlayerWin };

struct BopsterMatchResult {
    BopsterPlayerState FirstPlayer, SecondPlayer; // FirstPlayer sits at the bottom of the screen

    TwoPlayerResult Result() const {
        if (FirstPlayer.points == SecondPlayer.points) return TwoPlayerResult::Draw;
        return FirstPlayer.points > SecondPlayer.points ? TwoPlayerResult::FirstPlayerWin : TwoPlayerResult::SecondPlayerWin;
    }
};
