#pragma once
#include "engine/Asset.h"
#include "match/PlayScore.h"

struct Sprite;

// What one of two players at one phone has come to.
struct BopsterPlayerState : PlayScore {
    std::string Tag;            // by which the result names him
    Asset<Sprite> Avatar, lost; // the singer for whom he has played, as a rule and beaten
};

enum class TwoPlayerResult : int { Draw, FirstPlayerWin, SecondPlayerWin };

struct BopsterMatchResult {
    BopsterPlayerState FirstPlayer, SecondPlayer; // at the bottom of the screen, and opposite

    TwoPlayerResult Result() const {
        if (FirstPlayer.points == SecondPlayer.points) return TwoPlayerResult::Draw;
        return FirstPlayer.points > SecondPlayer.points ? TwoPlayerResult::FirstPlayerWin : TwoPlayerResult::SecondPlayerWin;
    }
};
