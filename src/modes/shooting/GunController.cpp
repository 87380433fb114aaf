/*
 * Places the chosen toy, turns it towards a point on the line and plays its shots. Aim sets the
 * angle and the length of the shot, PlayShot starts animation and sound, and Update hides the shot
 * again or repeats it while isHolding is true. Both rely on sinceShot, which PlayShot resets.
 */
#include "modes/shooting/GunController.h"
#include "core/SettingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/AudioSource.h"
#include <cmath>

COMPONENT(GunController, Component);

void GunController::Describe(Fields& fields) {
    fields(FIELD(gunID))(FIELD(gunSightTrans))(FIELD(gunTrans))(FIELD(sight))(FIELD(toy))(FIELD(gunShotEff))(FIELD(splash))(
        FIELD(audioSource));
}

std::string GunController::Chosen() {
    std::string path = "Prefabs/Guns/", chosen = path + PlayerDataKeys::GetCurrentGunId();
    return Resources::Exists(chosen + ".json") ? chosen : path + GameConfig::DEFAULT_GUN_ID;
}

GunController* GunController::Place(SceneObject* container) {
    SceneObject* made = Resources::Spawn(Chosen(), container);
    return made ? made->Get<GunController>() : nullptr;
}

void GunController::Wake() {
    constexpr int ABOVE_NOTES = 200;
    for (auto* part : object->GetAllBelow<SpriteRenderer>(true)) part->order += ABOVE_NOTES;
}

void GunController::Aim(float x, float size) {
    // Units at 9:16 from the line down to the hands, and from there to the toy's mouth.
    constexpr float BELOW_LINE = 2.8f, MOUTH = 2;
    gunSightTrans->at.x = x;
    gunTrans->at = {0, -BELOW_LINE * size};
    gunTrans->scale = {size, size};
    // At size 1, x = 2.8 is as far sideways as the line is high, which gives -45 degrees.
    gunTrans->angle = -std::atan2(x, BELOW_LINE * size) * 180 / 3.14159265f;
    // Dividing x by size gives the length in the toy's own units. At size 1 and x = 2.1 the sight
    // is 3.5 from the hands, so the shot is 1.5 long.
    gunShotEff->scale.y = std::hypot(x / size, BELOW_LINE) - MOUTH;
}

void GunController::PlayShot() {
    sinceShot = 0;
    toy->Play("Shoot");
    sight->Play("Shoot");
    gunShotEff->SetActive(true);
    if (!SettingController::IsGunSFXOn()) return;
    audioSource->Stop();
    audioSource->Play();
}

void GunController::Update() {
    constexpr float FLIGHT = 0.09f, AGAIN = 0.25f; // seconds of a shot, and between shots while a note is held
    sinceShot += Time::dt;
    if (isHolding && sinceShot >= AGAIN) PlayShot();
    if (sinceShot > FLIGHT && !isHolding) gunShotEff->SetActive(false);
}
