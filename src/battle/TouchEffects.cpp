/*
 * Puts a splash from a pool where a note lies on the line. Each template has a pool of its own,
 * filled when that template is first asked for, so asking for a pool early moves the cost of
 * cloning out of the play.
 */
#include "battle/TouchEffects.h"
#include "audio/SettingController.h"
#include "battle/GameController.h"
#include "stage/TouchEffect.h"

SceneObjectPool& TouchEffects::GetTouchEffectPool(SceneObject* kind) {
    constexpr int AT_ONCE = 12;                                         // more are hardly ever seen
    auto shineFromBehind = [](SceneObject* made) { made->PutFirst(); }; // the receptors
    auto [found, isNew] = pools.try_emplace(kind, shineFromBehind);
    // Only the call that creates the pool fills it. A null kind gets a pool without clones.
    for (int i = 0; isNew && kind && i < AT_ONCE; i++) found->second.CreateFreeClone(kind, battle.object);
    return found->second;
}

TouchEffect* TouchEffects::Add(const BoxBase& note) {
    // A note's own splash goes before the battle's.
    SceneObject* kind = (note.touchEffPrefab ? note.touchEffPrefab : battle.touchEffectPrefab).Get();
    if (!kind || !SettingController::IsShowNoteSplash()) return nullptr;
    const NoteSide& side = battle.sides[std::size_t(note.side)];
    SceneObject* made = GetTouchEffectPool(kind).Get(true);
    made->SetWorldAt({side.laneX[std::size_t(note.lane)], side.lineY});
    auto* effect = made->Get<TouchEffect>();
    effect->Play(note.lane);
    return effect;
}
