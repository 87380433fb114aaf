#pragma once
#include "engine/Component.h"

class AudioClip;
class Graphic;

// Counts in the song: three, two, one, go, each with a picture and a sound. A stage or the player may bring another one; its
// pictures lie on the stage or on a canvas. One with an Animator moves by that, else it pops up and fades.
class IntroData : public Component {
public:
    Ref<Graphic> firstSprite; // may be missing. With it, a silent step comes before the four, if there is time
    Ref<Graphic> readySprite, setSprite, goSprite;
    Asset<AudioClip> intro3Clip, intro2Clip, intro1Clip, introGoClip;
    Vec originScale{1, 1}; // as it was made

    void Describe(Fields& fields) override;
    void Wake() override { originScale = object->scale; }
    Routine Count(float seconds, bool hasTime = true); // of each step; nothing is left of it at the end
};
