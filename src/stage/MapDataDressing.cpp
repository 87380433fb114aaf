#include "core/ui/TextAnimation.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cast/SubCharacter.h"

// What others have put on a stage: its singers, and what is written on it.

void MapData::ChangeCharacterInfo(Ref<Character> target, Ref<Character> source, CharacterRole role) {
    for (auto& shadow : shadows)
        if (shadow && shadow->source == target) shadow->object->DestroyNow(); // it would keep the old look
    target->TakeLook(*source);
    target->SetSwapDirection(role);
}

void MapData::DisableAllInGameTextAnimation() {
    for (TextAnimation* text : object->GetAllBelow<TextAnimation>(true)) text->object->SetActive(false);
}
