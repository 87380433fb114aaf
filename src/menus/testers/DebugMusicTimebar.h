#pragma once
#include "engine/Component.h"

class Slider;
class Text;

// The song's time bar, for testers. The battle goes on from where they release the slider.
class DebugMusicTimebar : public Component {
public:
    Ref<Slider> sliderTime;
    Ref<Text> txtTime, txtTimeLeft;

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override { isHeld = false; }
    void Update() override; // follows the song, unless a finger holds the slider

private:
    void ShowTime(float part);
    void Seek(float part);
    bool isHeld = false; // a finger holds the slider
    float lastPart = 0;  // the battle's place in the song, 0 to 1
};
