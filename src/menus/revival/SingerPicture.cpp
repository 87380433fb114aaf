/*
 * Clones a singer of the battle into this object when it is enabled, plays a clip on the clone,
 * starts the clip again in Update once the clone is idle, and destroys the clone when the object
 * is disabled.
 */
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
    SceneObject* made = original->object->Clone(object);
    if (auto* apart = made->Get<StandsApart>()) made->Remove(apart); // StandsApart would move the copy away from here
    copy = made->Get<Character>();
    // The sign of the x scale tells whether the singer is mirrored, and it is read before the
    // reset changes the scale.
    copy->ResetScale(made->scale.x < 0);
    copy->SetColor({});
    made->angle = 0;
    made->SetActive(true);
    made->SetWorldAt(object->WorldAt());
    copy->SetPosition(object->WorldAt());
    copy->PlayAnimationByName(clip);
}

void SingerPicture::OnDisabled() {
    // There is no copy if nobody on the stage had the role.
    if (copy) copy->object->Destroy();
}

void SingerPicture::Update() {
    if (copy && copy->IsIdle()) copy->PlayAnimationByName(clip);
}
