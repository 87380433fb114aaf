#pragma once
#include "core/util/SceneObjectPool.h"
#include <map>

class BoxBase;
class Battle;
class TextScoreBonusEffect;
class TouchEffect;

// Shows hits at the line, by a splash and by a word that judges the hit. Their objects are made before the song and then used
// again.
class TouchEffects {
public:
    explicit TouchEffects(Battle& battle) : battle(battle) {}

    SceneObject* SplashOf(const BoxBase& note) const;       // template of the note's splash; none: splashes are turned off
    SceneObject* TextOf(const BoxBase* note) const;         // template of the word; `note`: none if no particular note was hit
    void Prewarm(SceneObject* original, std::size_t count); // makes sure that there are `count` copies of the template
    void Clear();                                           // called before the next song

    TouchEffect* Add(const BoxBase& note);                      // shows a splash; none: the player has turned splashes off
    TextScoreBonusEffect* SpawnTextEffect(const BoxBase* note); // makes a new word; `note`: none if no particular note was hit
    void EndText(int side);                                     // hides the word of this side's latest hit

private:
    SceneObjectPool& PoolOf(SceneObject* original);
    SceneObject* Take(SceneObject* original);

    Battle& battle;
    std::map<SceneObject*, SceneObjectPool> pools; // by template
};
