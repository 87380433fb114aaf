#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class Text;

// Counts whole seconds down to 0, in real time: also while the game is paused.
class TimeCountDown : public Component {
public:
    Ref<Text> text;                // none: the Text on the component's object
    bool isTimeFormat = false;     // shows the time as 1h 2m 5sec
    std::string prefixTxt, endTxt; // English texts before and after the time
    float time = 0;                // seconds left; if content sets this, the countdown starts by itself
    float updateInterval = 1;      // seconds between two changes of the text

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;

    void StartRun(int seconds, Callback whenFinished = {}, std::function<void(int left)> eachSecond = {});
    void Stop() { isRunning = false; } // whenFinished isn't called
    void setText(const std::string& newText);

private:
    void Advance();
    int SecondsLeft() const; // rounded up
    void ShowTime();

    std::string prefixText, endText; // prefixTxt and endTxt in the player's language
    bool isRunning = false;
    int lastSecond = 0;  // seconds left when eachSecond was last called
    double lastTick = 0; // real time of the last change of the text
    Callback onFinish;
    std::function<void(int)> onSecond;
};
