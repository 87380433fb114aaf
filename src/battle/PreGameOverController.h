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
        WRONG_NOTE,
        OP_DAMAGE,
        HURT_NOTE
    };
    inline static Ref<PreGameOverController> Instance;

    GameOverReason gameOverReason = NONE;
    Ref<BoxBase> missNoteTarget, touchNoteTarget; // the latest missed note, and the latest one that hurt when it was touched
    int wrongTouchedLane = 0;

    // `note` was missed or has hurt; `lane` was pressed without a note.
    static void Blame(GameOverReason reason, BoxBase* note = nullptr, int lane = 0);

    void Wake() override { Instance = this; }
    void Update() override;
    Routine PreGameOver(GameController& battle);

private:
    Routine Show(GameController& battle);
    // A copy of the blamed note, or a new note on the lane that was pressed. None for other causes.
    SceneObject* ShowCause(GameController& battle, int& lane) const;

    double shownSince = -1; // real time when the show began; -1: no show
    bool isHurried = false;
};
