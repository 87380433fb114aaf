/*
 * Puts splashes and judging words on the side of the note that was hit, with one pool of copies
 * for each template. Add and SpawnTextEffect choose a template, get a copy through Take and set
 * its place anew, because the copy may have served another lane or side. The word on show is kept
 * in the battle's side, so that the next one can end it.
 */
#include "battle/display/hits/TouchEffects.h"
#include "battle/Battle.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "core/SettingController.h"
#include "stage/cosmetics/TouchEffect.h"
#include <cmath>

SceneObject* TouchEffects::SplashOf(const BoxBase& note) const {
    if (!SettingController::IsShowNoteSplash()) return nullptr;
    return (note.touchEffPrefab ? note.touchEffPrefab : battle.touchEffectPrefab).Get();
}

SceneObject* TouchEffects::TextOf(const BoxBase* note) const {
    bool hasOwn = note && note->textScoreBonusEffectPrefab;
    auto& text = hasOwn ? note->textScoreBonusEffectPrefab : battle.defaultTextScoreBonusEffect;
    return text ? text->object : nullptr;
}

SceneObjectPool& TouchEffects::PoolOf(SceneObject* original) {
    auto lieBehind = [](SceneObject* made) { made->PutFirst(); }; // a splash shines from behind the receptors
    // Makes a pool only for a template that has none yet; otherwise the existing pool is returned.
    return pools.try_emplace(original, lieBehind).first->second;
}

void TouchEffects::Prewarm(SceneObject* original, std::size_t count) {
    if (!original) return;
    SceneObjectPool& pool = PoolOf(original);
    // Copies in use count too, so a repeated call only adds what is lacking.
    while (pool.freeObjects.size() + pool.inUseObjects.size() < count)
        pool.CreateFreeClone(original, battle.effectsContainer.Get());
}

void TouchEffects::Clear() {
    for (auto& [original, pool] : pools)
        for (auto* objects : {&pool.freeObjects, &pool.inUseObjects})
            for (auto& object : *objects)
                if (object) object->Destroy();
    pools.clear();
}

SceneObject* TouchEffects::Take(SceneObject* original) {
    Prewarm(original, 1); // gives the pool something to copy
    return PoolOf(original).Get(true);
}

TouchEffect* TouchEffects::Add(const BoxBase& note) {
    SceneObject* original = SplashOf(note);
    if (!original) return nullptr;
    SceneObject* made = Take(original);
    const NoteSide& side = battle.sides[note.side];
    made->SetWorldAt({side.laneX[note.lane], side.lineY});
    made->angle = side.isTurned ? 180 : 0;
    // Sets the sign instead of multiplying by it: a copy left at -1.5 by a rising side stays at
    // -1.5 there and becomes 1.5 on the other.
    made->scale.y = std::copysign(made->scale.y, side.IsRising() ? -1.f : 1.f); // towards the notes that come
    auto* effect = made->Get<TouchEffect>();
    if (effect) effect->Play(note.lane);
    return effect;
}

void TouchEffects::EndText(int side) {
    Ref<TextScoreBonusEffect>& shown = battle.sides[side].shownWord;
    if (shown) shown->Release();
    shown = nullptr;
}

TextScoreBonusEffect* TouchEffects::SpawnTextEffect(const BoxBase* note) {
    NoteSide& side = battle.sides[note ? note->side : 0];
    // Released before a copy is taken, so the old word's object can be used again.
    EndText(note ? note->side : 0);
    SceneObject* original = TextOf(note);
    if (!original) return nullptr;
    SceneObject* made = Take(original);
    auto& usual = battle.defaultTextScoreBonusEffect;
    // The side's own place comes first, then that of the default word, even for a note with its
    // own template. With neither, the copy stays as it is.
    if (Ref<SceneObject> place = side.wordPlace || !usual ? side.wordPlace : usual->object) {
        made->SetWorldAt(place->WorldAt());
        made->scale = place->scale;
    }
    side.shownWord = made->Get<TextScoreBonusEffect>();
    return side.shownWord.Get();
}
