#pragma once
#include "engine/Component.h"

class BoxBase;
class GameController;

// Shows in slow motion what took the last of the player's health, before the song counts as lost. Whatever does damage calls
// Blame; the latest call counts.
class PreGameOverController : public Component {
public:
    enum GameOverReason : int {
        NONE, // the stage itself did the damage
        MISS_NOTE,
        WRONG_NOTE, // a press without a note
        OP_DAMAGE,  // a note of the opponent
        HURT_NOTE   // a special note that the player shouldn't have touched
    };
    inline static Ref<PreGameOverController> Instance;

    GameOverReason gameOverReason = NONE;
    Ref<BoxBase> blamedNote;  // the note that was missed or has hurt the player; none for other reasons
    int wrongTouchedLane = 0; // the lane that was pressed without a note, if WRONG_NOTE is the reason

    // `note`: the one that was missed or has hurt the player. `lane`: the one that was pressed without a note.
    static void Blame(GameOverReason reason, BoxBase* note = nullptr, int lane = 0);

    void Wake() override { Instance = this; }
    void Update() override;
    Routine PreGameOver(GameController& battle);

private:
    Routine Show(GameController& battle);
    // Shows a copy of the blamed note, or a new note on the lane that was pressed, and changes `lane` to its lane. None: the
    // cause is no note and no press.
    SceneObject* ShowCause(GameController& battle, int& lane) const;

    double shownSince = -1; // real time when the show began; -1: no show
    bool isHurried = false; // a touch has speeded the show up
};
