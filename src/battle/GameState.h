#pragma once

// Where a play stands. Everybody can read it; BattleFlow::Enter alone changes it.
class GameState {
public:
    enum Value : int {
        PREPARING, // loading, the stage's opening scenes, and each count-in
        PLAYING,
        PAUSE,
        GAME_OVER,     // the player has no health left, and may still be revived
        PRE_GAME_OVER, // the song was won or broken off, or the player is leaving
        PAUSE_TUTORIAL // the lesson has stopped the music and waits for a touch
    };

    GameState() = default;
    GameState(const GameState&) = delete;
    operator Value() const { return value; }
    bool IsOn() const { return value == PREPARING || value == PLAYING; } // the song plays, or begins by itself once all is ready
    bool IsOver() const { return value == GAME_OVER || value == PRE_GAME_OVER; }

private:
    friend class BattleFlow;
    Value value = PREPARING;
};
