/*
 * Exchanges singers and whole stages while the clock and the object of this stage stay the same.
 * TakeMap() aligns the sides, takes the singers and effects, then appends dancers and handlers and
 * tells the listeners last.
 */
#include "core/ui/TextAnimation.h"
#include "engine/Resources.h"
#include "stage/AllModLoader.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cast/SubCharacter.h"

// MapData's functions for changing singers, and for taking over another stage.

void MapData::ChangeCharacterInfo(Ref<Character> target, Ref<Character> source, CharacterRole role) {
    // Shadows go first, because they were made from the singer's former look.
    for (auto& shadow : shadows)
        if (shadow && shadow->source == target) shadow->object->DestroyNow(); // the shadow would keep the old look
    target->TakeLook(*source);
    target->SetSwapDirection(role);
}

// Answers with a template if the loader names a first stage that has MapData, and with this stage
// in every other case.
MapData& MapData::WithSingers() {
    if (!allModLoader || allModLoader->listMapId.empty()) return *this;
    SceneObject* first = Resources::Template("maps/" + allModLoader->listMapId[0].mapId);
    MapData* stage = first ? first->Get<MapData>() : nullptr;
    return stage ? *stage : *this;
}

void MapData::TakeMap(MapData& map) {
    // Both stages must agree on which side is swapped before their singers are matched by name.
    if (map.isSwapped != isSwapped) map.SwapCharacter();
    if (map.myPlayer) myPlayer = map.myPlayer;
    if (map.opPlayer) opPlayer = map.opPlayer;
    girlFriendPlayer = map.girlFriendPlayer;
    currentMyPlayer = currentOpPlayer = currentGirlFriend = nullptr;
    if (map.textScoreBonusEffect) textScoreBonusEffect = map.textScoreBonusEffect;
    tapEffect = map.tapEffect;
    animCustomGameOver = map.animCustomGameOver;
    auto add = [](auto& to, auto& more) { to.insert(to.end(), more.begin(), more.end()); };
    add(listTick, map.listTick);
    add(listGameAccuracyChangeHandlers, map.listGameAccuracyChangeHandlers);
    add(listGameHealthChangeHandlers, map.listGameHealthChangeHandlers);
    // Without a clock, the new dancers wait for the first AddTick().
    if (songClock) AddTick(*songClock);
    onSingersChanged.Raise();
}

void MapData::DisableAllInGameTextAnimation() {
    for (TextAnimation* text : object->GetAllBelow<TextAnimation>(true)) text->object->SetActive(false);
}
