#pragma once
#include "engine/Component.h"

class Slider;
class Text;

// Shows how much of the song has been played, and how much is left.
class MusicTimeBar : public Component {
public:
    Ref<Slider> sliderTime;
    Ref<Text> txtTimeLeft;
    Ref<Text> txtTime;               // seconds that were played; only shown in debug mode
    Ref<SceneObject> buttonSkipTime; // moves the song on by timeSkip; hidden unless something shows the button
    float timeSkip = 10;             // seconds

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    void OnBtnSkipTimeClick();

private:
    int shownSecondsLeft = -1;
};
