#pragma once
#include "core/util/SceneObjectPool.h"
#include <map>

class BoxBase;
class Battle;
class TextScoreBonusEffect;
class TouchEffect;

// What a hit shows at the line: a splash, and the word that judges it. Objects are made before the song and then used again.
class TouchEffects {
public:
    explicit TouchEffects(Battle& battle) : battle(battle) {}

    // These give templates: the note's own, the stage's, or the usual one.
    SceneObject* SplashOf(const BoxBase& note) const; // none: the player has turned splashes off
    SceneObject* TextOf(const BoxBase* note) const;
    void Prewarm(SceneObject* kind, std::size_t count);
    void Clear(); // called before the next song

    TouchEffect* Add(const BoxBase& note);
    TextScoreBonusEffect* SpawnTextEffect(const BoxBase* note); // note: none if no particular note was hit
    void EndText(int side);                                     // hides the word, since a miss has ended the combo

private:
    SceneObjectPool& PoolOf(SceneObject* kind);
    SceneObject* Take(SceneObject* kind);

    Battle& battle;
    std::map<SceneObject*, SceneObjectPool> pools; // by template
};
