#pragma once
#include "engine/Ref.h"

class BPMTick;
class SceneObject;
struct NoteEventItem;

// What a stage asks of the battle that is played on it. GameStatic has the battle.
class IStageBattle {
public:
    virtual ~IStageBattle() = default;
    virtual bool IsPlaying() const = 0;
    virtual const BPMTick& SongClock() const = 0;
    virtual float GetAccuracy() const { return 100; } // percent
    virtual float GetHealth() const { return 1; }     // 0 to 1
    virtual void HandleEvent(NoteEventItem& event) = 0;

    virtual Ref<SceneObject> Background() const { return {}; } // parent of the stage; moves with the view
    virtual Ref<SceneObject> Receptor(int lane) const { return (void)lane, nullptr; }
    virtual float ShownHealth() const { return -1; } // health on the health bar, 0 to 1; -1: there is no health bar

    // ---- for the skills of a singer
    virtual void RefillHealth(int percent) { (void)percent; } // percent of the whole health bar
    virtual void AutoPlay() {}                                // the player's notes play themselves until StopAutoPlay()
    virtual void StopAutoPlay() {}
};
