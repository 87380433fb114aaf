#pragma once
#include "core/util/SceneObjectPool.h"
#include <map>

class BoxBase;
class GameController;
class TouchEffect;

// The splashes at the line. There are enough of each kind from the start, so that none has to be made in the play.
class TouchEffects {
public:
    explicit TouchEffects(GameController& battle) : battle(battle) {}

    SceneObjectPool& GetTouchEffectPool(SceneObject* kind); // a template
    TouchEffect* Add(const BoxBase& note);                  // none: the player wants to see none

private:
    GameController& battle;
    std::map<SceneObject*, SceneObjectPool> pools; // by template
};
