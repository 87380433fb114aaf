/*
 * Fills the screen with pictures that pop up one by one and later shrink away. StartLoading()
 * switches the cover on and starts Show(); EndLoading() starts Hide(), which switches the cover
 * off at its end. Both keep their routine in moving and stop the former one first, so coming and
 * going don't overlap. The end may come while pictures are still appearing, since Hide() passes
 * over places that show nothing.
 */
#include "flow/loading/SceneLoadingIcon.h"
#include "core/GameLog.h"
#include "core/util/KeptTemplate.h"
#include "core/util/SoundEffects.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/ui/Image.h"
#include "flow/loading/PickButLast.h"

COMPONENT(SceneLoadingIcon, Component);

void SceneLoadingIcon::Describe(Fields& fields) {
    fields(FIELD(bg))(FIELD(content))(FIELD(onShow))(FIELD(onHide))(FIELD(onBtnClick));
    fields(FIELD(animTime))(FIELD(iconAnimTime))(FIELD(scaleTo));
    fields(FIELD(loadingImage))(FIELD(loadingSprites))(FIELD(soundFxIcons));
    fields.Command("OnClick", &SceneLoadingIcon::OnClick);
}

SceneLoadingIcon* SceneLoadingIcon::Instance() { return KeptTemplate<SceneLoadingIcon>("SceneLoadingCanvasIcon"); }

void SceneLoadingIcon::StartLoading() {
    for (auto& icon : loadingImage) SetShown(icon, false);
    bg->SetActive(true);
    content->SetActive(true);
    onShow.Raise();
    GameLog::Log("On show sceneloadingIcon");
    moving.Stop();
    moving = StartRoutine(Show());
}

void SceneLoadingIcon::EndLoading() {
    moving.Stop();
    moving = StartRoutine(Hide());
}

// A shrunken picture stays active at scale zero, so being active isn't enough to tell.
static bool IsSeen(const Image& icon) { return icon.IsActive() && icon.object->scale.Length() > 1e-5f; }

// In a long frame, several pictures come or go.
Routine SceneLoadingIcon::Show() {
    double start = Time::real, delay = animTime / double(loadingImage.size());
    // Shuffles the member itself, so Hide() later takes the pictures away in the order in which
    // they came.
    std::shuffle(loadingImage.begin(), loadingImage.end(), Random::Generator());
    for (std::size_t i = 0; i < loadingImage.size(); i++) {
        while (Time::real < start + i * delay) co_yield NextFrame();
        PopUp(*loadingImage[i]);
    }
}

Routine SceneLoadingIcon::Hide() {
    onHide.Raise();
    GameLog::Log("On hide sceneloadingIcon");
    // The time due grows only with pictures that are really taken away: with 10 places, 4 of them
    // seen, and animTime = 0.2, the loop lasts 0.08 seconds, not 0.2.
    double due = Time::real, delay = animTime / double(loadingImage.size());
    for (auto& icon : std::vector(loadingImage)) {
        if (!IsSeen(*icon)) continue;
        Shrink(*icon);
        due += delay;
        while (Time::real < due) co_yield NextFrame();
    }
    if (bg->IsActive()) co_yield RealSeconds(iconAnimTime); // until the last picture has gone
    bg->SetActive(false);
    content->SetActive(false);
}

void SceneLoadingIcon::PopUp(Image& icon) {
    icon.sprite = PickButLast(loadingSprites);
    icon.object->angle = Random::Below(360);
    icon.object->SetActive(true);
    icon.object->PutLast();
    icon.object->scale = {};
    // A shrinking that was cut short would otherwise fight the new tween over the scale.
    KillTweens(icon.object);
    ScaleTo(icon.object, {scaleTo, scaleTo}, iconAnimTime).With(Ease::OUT_BACK).InRealTime();
    PlaySound();
}

void SceneLoadingIcon::Shrink(Image& icon) {
    KillTweens(icon.object);
    ScaleTo(icon.object, {}, iconAnimTime).With(Ease::IN_BACK).InRealTime();
    PlaySound();
}

void SceneLoadingIcon::PlaySound() {
    if (!soundFxIcons.empty()) SoundEffects::Play(PickButLast(soundFxIcons));
}

void SceneLoadingIcon::OnClick() {
    onBtnClick.Raise();
    // Goes through the places in random order up to the first picture seen; if none is left, only
    // the event is raised.
    for (auto& icon : Random::TakeRandom(loadingImage, int(loadingImage.size())))
        if (IsSeen(*icon)) return Shrink(*icon);
}
