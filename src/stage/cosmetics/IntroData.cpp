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
    if (picture->Get<Animator>()) return; // it begins its own movement
    KillTweens(picture->object);
    picture->object->scale = {1.35f, 1.35f};
    ScaleTo(picture->object, {1, 1}, std::min(seconds, 0.2f));
    for (Graphic* part : picture->object->GetAllBelow<Graphic>()) {
        KillTweens(part);
        part->colour.a = 1;
        Fade(part, 0, seconds).With(Ease::IN_OUT_CUBIC);
    }
}

Routine IntroData::Count(float seconds, bool hasTime) {
    const Ref<Graphic> pictures[] = {firstSprite, readySprite, setSprite, goSprite};
    const Asset<AudioClip> clips[] = {intro3Clip, intro2Clip, intro1Clip, introGoClip};
    for (int step = firstSprite && hasTime ? -1 : 0; step < 4; step++) {
        for (int i = 0; i < 4; i++) SetShown(pictures[i], i == step);
        if (step >= 0 && clips[step]) SoundEffects::Play(clips[step]);
        if (step >= 0 && pictures[step]) PopUp(pictures[step], seconds);
        co_yield Seconds(seconds);
    }
    SetShown(goSprite, false);
}
