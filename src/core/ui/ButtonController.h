#pragma once
#include "engine/Component.h"

class AudioClip;
class Button;

// What a click on a button does: a sound, a vibration, and the action, which may open a web page. Without a Button on its object,
// other code calls HandleClick.
class ButtonController : public Component {
public:
    Event<> onClickEvent;
    Asset<AudioClip> sound;
    std::string soundName = "clickText"; // played if `sound` isn't set; empty: silent
    bool isVibrate = false;
    float pressDepth = 0; // units by which all that lies on the button sinks under the finger

    // The page that is opened after the action; empty: none. The other two name a text of GameConfig and a value of the remote
    // configuration that replace `url`.
    std::string url, gameConfigNameUrl, remoteConfigNameUrl;

    // The children of blinkTransform, or of the button itself, can blink before the action. Times in seconds.
    bool isBlinking = false;
    float timeBlink = 0.1f, totalTimeBlink = 0.5f; // seconds of one phase; seconds of the whole blinking
    float delayTimeBlink = 0.25f;                  // seconds between the blinking and the action
    Ref<SceneObject> blinkTransform;

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    void OnDisabled() override { Sink(false); }
    void HandleClick();
    void Act(); // the action and the page, without sound and blinking

private:
    void Sink(bool isDown);
    Ref<Button> button;
    bool isSunk = false;
};
