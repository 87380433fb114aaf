#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class Text;

// Counts whole seconds down to 0. It runs in real time, also while the game stands still.
class TimeCountDown : public Component {
public:
    Ref<Text> text;                // none: the one on its own object
    bool isTimeFormat = false;     // 1h 2m 5sec
    std::string prefixTxt, endTxt; // in English, around the time
    float time = 0;                // seconds left. Content that sets it starts the countdown with the screen
    float updateInterval = 1;      // seconds

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void Update() override;

    void StartRun(int seconds, Callback whenFinished = {}, std::function<void(int left)> eachSecond = {});
    void Stop() { isRunning = false; } // nobody is told
    int GetTime() const { return int(time); }
    void setText(const std::string& newText);

private:
    void Advance();
    int SecondsLeft() const; // begun ones count
    void ShowTime();

    std::string prefixText, endText; // in the player's language
    bool isRunning = false, updateText = false;
    int lastSecond = 0;
    double lastTick = 0;
    Callback onFinish;
    std::function<void(int)> onSecond;
};
