#pragma once
#include "engine/Component.h"

class AudioClip;
class Button;

// What every button of the game does when it is clicked: a sound, a knock, and its action, which may be to open an address.
// Without a button on its object it waits for somebody else's call of HandleClick.
class ButtonController : public Component {
public:
    Event<> onClickEvent; // the action
    Asset<AudioClip> sound;
    std::string soundName = "clickText"; // where no sound is set; empty: silent
    bool isVibrate = false;
    float pressDepth = 0; // units by which all that lies on the button sinks under the finger

    // The page that is opened after the action; empty: none. A text of GameConfig, and a value of the remote configuration, each
    // given by its name, replace it.
    std::string url, gameConfigNameUrl, remoteConfigNameUrl;

    // What lies on blinkTransform, or on the button itself, can blink before the action. Times in seconds.
    bool isBlinking = false;
    float timeBlink = 0.1f, totalTimeBlink = 0.5f; // of one phase, and of all
    float delayTimeBlink = 0.25f;                  // after them
    Ref<SceneObject> blinkTransform;

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    void OnDisabled() override { Sink(false); }
    void HandleClick();
    void Act(); // the action alone

private:
    void Sink(bool isDown);
    Ref<Button> button;
    bool isSunk = false;
};
