#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class AudioClip;
class Text;

// A number that counts up or down to its target, ticking on its way.
class NumberRunning : public Component {
public:
    Ref<Text> text; // none: the Text on the component's object
    std::string prefix, suffix;
    float timeRun = 0;            // seconds of a count, for callers that pass them on to startRun
    bool isDotFormat = false;     // groups digits, as in 12,480
    bool isSlowDownAtEnd = false; // the next count slows down near its target
    float slowDownRange = 5;      // distance from the target at which a count slows down
    float slowDownOffset = 50;    // numbers a second after slowing down
    Asset<AudioClip> sound;       // ticks while counting; none: silent
    float soundTimeLength = 0.2f; // least seconds between two ticks

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;

    void startRun(double from, double to, float seconds, Callback whenDone = {});
    void setPrefix(const std::string& newPrefix) { prefix = newPrefix; }
    void setText(const std::string& newText);

private:
    void Advance();
    void Tick();

    double numFrom = 0; // the number shown now
    double numTo = 0;   // the target
    double ratePerSecond = 0;
    bool isRunning = false;
    Callback onDone;
    float soundTimer = 0; // seconds since the last tick
    long long lastTickNumber = 0;
};
