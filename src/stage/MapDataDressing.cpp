#include "core/ui/TextAnimation.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

// What others have put on a stage: its singers, and what is written on it.

Ref<Character> MapData::ChangeCharacterInfo(Ref<Character> target, Ref<Character> source, CharacterRole role) {
    SceneObject *from = target->object, *to = source->object;
    to->SetParent(from->Parent());
    to->SetSiblingIndex(from->SiblingIndex());
    to->scale = from->scale * (source->characterSelectionScale / target->characterSelectionScale);
    if (source->isBoyfriendTemplate != target->isBoyfriendTemplate) to->scale.x = -to->scale.x;
    source->SetPosition(target->GetFootPosition());
    source->SetSortingOrder(target->GetSortingOrder());
    source->SetSwapDirection(role);
    source->tag = target->tag;
    source->tags = target->tags;
    to->name = from->name;
    to->SetActive(true);

    Ref<Character>* mains[] = {&myPlayer, &opPlayer, &girlFriendPlayer};
    Characters* lists[] = {&myPlayers, &opPlayers, &girlFriendPlayers};
    std::erase(*lists[int(role)], target);
    lists[int(role)]->push_back(source);
    *mains[int(role)] = source;
    from->DestroyNow();
    return source;
}

void MapData::DisableAllInGameTextAnimation() {
    for (TextAnimation* text : object->GetAllBelow<TextAnimation>(true)) text->object->SetActive(false);
}
