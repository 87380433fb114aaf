#pragma once
#include "engine/Component.h"

class Slider;
class Text;

// The song's time bar for testers: the battle goes on where they let it go.
class DebugMusicTimebar : public Component {
public:
    Ref<Slider> sliderTime;
    Ref<Text> txtTime, txtTimeLeft;

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override { isHeld = false; }
    void Update() override; // follows the song, unless a finger has it

private:
    void ShowTime(float part);
    void Seek(float part);
    bool isHeld = false;
    float lastPart = 0; // 0 to 1, where the song is
};
