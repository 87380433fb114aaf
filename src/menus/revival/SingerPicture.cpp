#include "menus/revival/SingerPicture.h"
#include "battle/GameController.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/scenery/SceneryPlace.h"

COMPONENT(SingerPicture, Component);

void SingerPicture::Describe(Fields& fields) { fields(FIELD(role))(FIELD(clip)); }

Ref<Character> SingerPicture::Original() const {
    const MapData& map = *GameController::THIS->mapData;
    switch (role) {
    case CharacterRole::Boyfriend: return map.CurrentMyPlayer();
    case CharacterRole::Opponent: return map.CurrentOpPlayer();
    case CharacterRole::Girlfriend: return map.CurrentGirlFriendPlayer();
    }
    return {};
}

void SingerPicture::OnEnabled() {
    Ref<Character> original = Original();
    if (!original) return;
    SceneObject* copy = original->object->Clone(object);
    if (auto* apart = copy->Get<StandsApart>()) copy->Remove(apart); // StandsApart would move the copy away from here
    shown = copy->Get<Character>();
    shown->ResetScale(copy->scale.x < 0);
    shown->SetColor({});
    copy->angle = 0;
    copy->SetActive(true);
    copy->SetWorldAt(object->WorldAt());
    shown->SetPosition(object->WorldAt());
    shown->PlayAnimationByName(clip);
}

void SingerPicture::OnDisabled() {
    if (shown) shown->object->Destroy();
}

void SingerPicture::Update() {
    if (shown && shown->IsIdle()) shown->PlayAnimationByName(clip);
}
