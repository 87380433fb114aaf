#pragma once
#include "engine/Component.h"

class AudioClip;
class Graphic;

// Counts in the song: three, two, one, go, each with a picture and a sound. A stage or the player may replace it. Its pictures
// lie on the stage or on a canvas. Pictures with an Animator move by that; others pop up and fade.
class IntroData : public Component {
public:
    static constexpr int STEPS = 4;
    Ref<Graphic> firstSprite; // may be missing: then the first step is only heard
    Ref<Graphic> readySprite, setSprite, goSprite;
    Asset<AudioClip> intro3Clip, intro2Clip, intro1Clip, introGoClip;
    Vec originScale{1, 1}; // the object's original scale

    void Describe(Fields& fields) override;
    void Wake() override { originScale = object->scale; }
    void ShowStep(int step, float seconds); // 0 is the first step; a step past the last one hides all pictures
};
