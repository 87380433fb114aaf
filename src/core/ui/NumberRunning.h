#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class AudioClip;
class Text;

// A number that counts up or down to its target, ticking on its way.
class NumberRunning : public Component {
public:
    Ref<Text> text; // none: the Text on its own object
    std::string prefix, suffix;
    float timeRun = 0;            // seconds; for callers of startRun
    bool isDotFormat = false;     // groups digits, as in 12,480
    bool isSlowDownAtEnd = false; // the next count slows down slowDownRange before its target, to slowDownOffset a second
    float slowDownRange = 5, slowDownOffset = 50;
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

    double numFrom = 0, numTo = 0, ratePerSecond = 0; // numFrom is the number shown now
    bool isRunning = false;
    Callback onDone;
    float soundTimer = 0;
    long long lastTickNumber = 0;
};
