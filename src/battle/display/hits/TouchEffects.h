#pragma once
#include "core/util/SceneObjectPool.h"
#include <map>

class BoxBase;
class GameController;
class TextScoreBonusEffect;
class TouchEffect;

// What a hit shows at the line: a splash, and the word that judges it. There are enough of each kind from the start, so that none
// has to be made in the play.
class TouchEffects {
public:
    explicit TouchEffects(GameController& battle) : battle(battle) {}

    // Templates: the note's own, the stage's, or the usual one.
    SceneObject* SplashOf(const BoxBase& note) const; // none: the player wants to see none
    SceneObject* TextOf(const BoxBase* note) const;
    void Prewarm(SceneObject* kind, std::size_t count);
    void Clear(); // another song follows

    TouchEffect* Add(const BoxBase& note);
    TextScoreBonusEffect* SpawnTextEffect(const BoxBase* note); // none: whatever was hit
    void EndText(int side);                                     // at a miss nothing is perfect any more

private:
    SceneObjectPool& PoolOf(SceneObject* kind);
    SceneObject* Take(SceneObject* kind);

    GameController& battle;
    std::map<SceneObject*, SceneObjectPool> pools; // by template
};
