#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class AudioClip;
class Text;

// A number that counts up or down to its target, ticking on its way.
class NumberRunning : public Component {
public:
    Ref<Text> text; // none: the one on its own object
    std::string prefix, suffix;
    float timeRun = 0;            // seconds, for whoever starts it
    bool isDotFormat = false;     // 12,480
    bool isSlowDownAtEnd = false; // once, not for each count: from slowDownRange before the target on, slowDownOffset a second
    float slowDownRange = 5, slowDownOffset = 50;
    Asset<AudioClip> sound;       // of a tick; none: silent
    float soundTimeLength = 0.2f; // seconds from one tick to the next

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;

    void startRun(double from, double to, float seconds, Callback whenDone = {});
    void setPrefix(const std::string& newPrefix) { prefix = newPrefix; }
    void setText(const std::string& newText);

private:
    void Advance();
    void Tick();

    double numFrom = 0, numTo = 0, ratePerSecond = 0; // numFrom is the one that is shown
    bool isRunning = false;
    Callback onDone;
    float soundTimer = 0;
    long long lastTickNumber = 0;
};
