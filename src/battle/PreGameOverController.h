#pragma once
#include "engine/Component.h"

class BoxBase;
class GameController;

// Shows in slow motion what took the last of the player's health, before the song counts as lost. Whatever does damage says so
// here; the last one counts. A touch hurries the show.
class PreGameOverController : public Component {
public:
    enum GameOverReason : int {
        NONE, // the stage itself
        MISS_NOTE,
        WRONG_NOTE,
        OP_DAMAGE,
        HURT_NOTE
    };
    inline static Ref<PreGameOverController> Instance;

    GameOverReason gameOverReason = NONE;
    Ref<BoxBase> missNoteTarget, touchNoteTarget; // the last missed one, and the last that hurt when it was touched
    int wrongTouchedLane = 0;

    // With the note that was missed or has hurt, or the lane that was pressed.
    static void Blame(GameOverReason reason, BoxBase* note = nullptr, int lane = 0);

    void Wake() override { Instance = this; }
    void Update() override;
    Routine PreGameOver(GameController& battle);

private:
    Routine Show(GameController& battle);
    // A copy of the note, or one on the lane that was pressed; none for other causes.
    SceneObject* ShowCause(GameController& battle, int& lane) const;

    double shownSince = -1; // in real time; -1: there's no show
    bool isHurried = false;
};
