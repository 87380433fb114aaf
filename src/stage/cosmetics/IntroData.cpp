/*
 * Shows one step of the count-in at a time. ShowStep hides the other pictures, plays the step's
 * sound and lets its picture pop up, unless an Animator moves it.
 */
#include "stage/cosmetics/IntroData.h"
#include "core/util/SoundEffects.h"
#include "engine/Tween.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Graphic.h"
#include "engine/sound/AudioClip.h"

COMPONENT(IntroData, Component);

void IntroData::Describe(Fields& fields) {
    fields(FIELD(firstSprite))(FIELD(readySprite))(FIELD(setSprite))(FIELD(goSprite))(FIELD(intro3Clip))(FIELD(intro2Clip))(
        FIELD(intro1Clip))(FIELD(introGoClip));
}

static void PopUp(const Ref<Graphic>& picture, float seconds) {
    if (picture->Get<Animator>()) return; // the Animator moves the picture
    KillTweens(picture->object);
    picture->object->scale = {1.35f, 1.35f};
    // Shrinks to normal size within 0.2 seconds at most, while the fade takes the whole time: 0.5
    // seconds give 0.2 and 0.5, and 0.1 gives 0.1 for both.
    ScaleTo(picture->object, {1, 1}, std::min(seconds, 0.2f));
    for (Graphic* part : picture->object->GetAllBelow<Graphic>()) {
        KillTweens(part);
        part->colour.a = 1;
        Fade(part, 0, seconds).With(Ease::IN_OUT_CUBIC);
    }
}

void IntroData::ShowStep(int step, float seconds) {
    const Ref<Graphic> pictures[STEPS] = {firstSprite, readySprite, setSprite, goSprite};
    const Asset<AudioClip> clips[STEPS] = {intro3Clip, intro2Clip, intro1Clip, introGoClip};
    // Comes before the range check, so that step 4 or -1 hides all pictures.
    for (int i = 0; i < STEPS; i++) SetShown(pictures[i], i == step);
    if (step < 0 || step >= STEPS) return;
    if (clips[step]) SoundEffects::Play(clips[step]);
    if (pictures[step]) PopUp(pictures[step], seconds);
}
