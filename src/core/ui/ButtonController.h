#pragma once
#include "engine/Component.h"

class AudioClip;
class Button;

// What a click on a button does: a sound, a vibration, the action, and perhaps a web page. Where the object has no Button, other
// code calls HandleClick.
class ButtonController : public Component {
public:
    Event<> onClickEvent; // the action
    Asset<AudioClip> sound;
    std::string soundName = "clickText"; // played if `sound` isn't set; empty: silent
    bool isVibrate = false;
    float pressDepth = 0; // units by which all that lies on the button sinks under the finger

    std::string url;                 // the web page that opens after the action; empty: none
    std::string gameConfigNameUrl;   // name of a GameConfig text that replaces `url`; empty: none
    std::string remoteConfigNameUrl; // key of the remote configuration whose value replaces `url`; empty: none

    bool isBlinking = false;         // the button blinks before the action
    float timeBlink = 0.1f;          // seconds for which the blinking button is seen, or hidden
    float totalTimeBlink = 0.5f;     // seconds of the whole blinking
    float delayTimeBlink = 0.25f;    // seconds between the blinking and the action
    Ref<SceneObject> blinkTransform; // the object whose children blink; none: the button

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
