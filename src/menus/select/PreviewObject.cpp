/*
 * Looks for known components on a preview object and starts each one it finds; an object with none
 * of them stays as it is. The touch effect alone keeps the routine running.
 */
#include "menus/select/PreviewObject.h"
#include "battle/display/HealthBar.h"
#include "battle/display/TextScoreBonusEffect.h"
#include "engine/Random.h"
#include "stage/BPMTick.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/IntroData.h"
#include "stage/cosmetics/TouchEffect.h"

bool PreviewObject::HasVoice(const SceneObject& object) {
    auto* character = object.Get<Character>();
    return character && character->SoundFontClip;
}

static void Dance(Character& character) {
    constexpr int TEMPO = 100;
    // Multiplies the present scale, so this may run only once for an object: a factor of 1.5
    // applied twice would give 2.25.
    character.object->scale = character.object->scale * character.characterSelectionScale;
    auto* clock = character.object->Add<BPMTick>();
    clock->bpm = TEMPO;
    clock->Add(character.object);
}
Routine PreviewObject::Play(Ref<SceneObject> object) {
    if (auto* character = object->Get<Character>()) Dance(*character);
    if (auto* map = object->Get<MapData>())
        for (auto& singer : {map->myPlayer, map->girlFriendPlayer, map->opPlayer}) SetShown(singer, false);
    if (auto* bar = object->Get<HealthBar>()) bar->Init();
    if (auto* word = object->Get<TextScoreBonusEffect>()) word->Preview();
    if (auto* intro = object->Get<IntroData>()) intro->Preview();
    // Checked again after each pause, because the object may be gone by then; that ends the
    // routine.
    while (object && object->Get<TouchEffect>()) {
        object->Get<TouchEffect>()->Play(Random::Below(4));
        co_yield Seconds(1.5);
    }
}
