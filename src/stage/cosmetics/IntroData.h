#pragma once
#include "engine/Component.h"

class AudioClip;
class Graphic;

// Counts in the song: three, two, one, go, each with a picture and a sound. A stage or the player may bring another one; its
// pictures lie on the stage or on a canvas. One with an Animator moves by that, else it pops up and fades.
class IntroData : public Component {
public:
    static constexpr int STEPS = 4;
    Ref<Graphic> firstSprite; // may be missing: then the first step is only heard
    Ref<Graphic> readySprite, setSprite, goSprite;
    Asset<AudioClip> intro3Clip, intro2Clip, intro1Clip, introGoClip;
    Vec originScale{1, 1}; // as it was made

    void Describe(Fields& fields) override;
    void Wake() override { originScale = object->scale; }
    void ShowStep(int step, float seconds); // from 0 on, for so long; after the last one nothing is left
};
