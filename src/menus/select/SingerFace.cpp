/*
 * Shows the icon of the singer in use on an image. Update watches the slot and starts Load when
 * the id changes; until an icon is found, the image's usual picture stays.
 */
#include "menus/select/SingerFace.h"
#include "engine/ui/Image.h"
#include "stage/cast/Character.h"
#include "stage/cast/CharacterGif.h"
#include "stage/cosmetics/SelectedCharacterResource.h"

COMPONENT(SingerFace, Component);

void SingerFace::Describe(Fields& fields) { fields(FIELD(role)); }

void SingerFace::Update() {
    std::string inUse = SelectedCharacterResource::SlotOf(role).InUse();
    if (id != inUse) {
        id = inUse;
        StartRoutine(Load());
    }
    auto* image = Get<Image>();
    if (image->sprite != shown) usual = image->sprite; // somebody else has changed the picture
    shown = chosen ? chosen : usual;
    image->sprite = shown;
}

Routine SingerFace::Load() {
    std::string wanted = id;
    auto singer = co_await SelectedCharacterResource::Instance()->InUseRoutine(role);
    Asset<Sprite> face = singer ? singer->Icon : nullptr;
    if (singer && !face) face = co_await CharacterGif::LoadIcon(singer->gifCharacterData);
    // The singer may have changed during the waits above; a late result for the former one is
    // dropped.
    if (wanted == id) chosen = face;
}
