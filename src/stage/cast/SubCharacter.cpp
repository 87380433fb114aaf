/*
 * Builds a half-transparent copy of a singer and ties it to the original. Make clones the object
 * and strips the clone, CopyProperty switches it on at the source's place, and LateUpdate makes it
 * invisible when idle, or switches it off when the source is gone or inactive.
 */
#include "stage/cast/SubCharacter.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Graphic.h"
#include "stage/cast/Character.h"
#include <algorithm>

COMPONENT(SubCharacter, Component);

SubCharacter* SubCharacter::Make(Character& source) {
    SceneObject* copy = source.object->Clone(source.object->Parent());
    copy->name += "_Sub";
    copy->SetSiblingIndex(source.object->SiblingIndex()); // behind the source, with all parts
    auto parts = copy->GetAllBelow<Graphic>(true);
    // Setting a part to the lowest order leaves the minimum unchanged, so each round finds the
    // same value: orders 3, 5 and 4 all become 3.
    for (Graphic* part : parts) part->order = std::ranges::min(parts, {}, &Graphic::order)->order;
    for (Component* part : copy->GetAllBelow<Component>(true)) // a shadow has nothing but its pictures and movements
        if (!dynamic_cast<Graphic*>(part) && !dynamic_cast<Animator*>(part) && !dynamic_cast<Character*>(part))
            part->object->Remove(part);
    SubCharacter* shadow = copy->Add<SubCharacter>();
    shadow->source = &source;
    shadow->character = copy->Get<Character>();
    return shadow;
}

void SubCharacter::CopyProperty() {
    constexpr float ALPHA = 0.5f;
    object->SetActive(true);
    object->SetWorldAt(source->object->WorldAt());
    object->scale = source->object->scale;
    character->SetColor({source->color.r, source->color.g, source->color.b, ALPHA});
}

void SubCharacter::LateUpdate() {
    if (!source || !source->object->IsActiveInScene()) return object->SetActive(false);
    if (character->IsIdle()) character->SetAlpha(0);
}
