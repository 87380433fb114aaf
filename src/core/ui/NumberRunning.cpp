/*
 * startRun sets the rate and the target, and Update then advances the number by the frame time,
 * writes it between prefix and suffix, and lets Tick play the sound.
 */
#include "core/ui/NumberRunning.h"
#include "core/util/SoundEffects.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"

COMPONENT(NumberRunning, Component);

void NumberRunning::Describe(Fields& fields) {
    fields(FIELD(text))(FIELD(prefix))(FIELD(suffix))(FIELD(timeRun))(FIELD(isDotFormat))(FIELD(isSlowDownAtEnd));
    fields(FIELD(slowDownRange))(FIELD(slowDownOffset))(FIELD(sound))(FIELD(soundTimeLength));
}

void NumberRunning::Wake() {
    if (!text) text = Get<Text>();
}

void NumberRunning::setText(const std::string& newText) { text->text = newText; }

void NumberRunning::startRun(double from, double to, float seconds, Callback whenDone) {
    // From 0 to 500 in 2 seconds gives 250 a second, and the way back gives -250. Equal ends get
    // 0, which avoids 0 / 0 when seconds is 0.
    ratePerSecond = from == to ? 0 : (to - from) / seconds;
    numFrom = from;
    numTo = to;
    isRunning = true;
    onDone = std::move(whenDone);
    LogInfo("counting ", ratePerSecond, " a second from ", from, " to ", to, " in ", seconds, " s, frame time ", Time::dt);
    // The callback runs at once here, but isRunning stays set, so the next Update still writes the
    // number.
    if (from == to && onDone) std::exchange(onDone, {})();
}

void NumberRunning::Advance() {
    double step = ratePerSecond * Time::dt;
    if (isSlowDownAtEnd && std::abs(numTo - numFrom) < slowDownRange) {
        isSlowDownAtEnd = false;
        ratePerSecond = slowDownOffset; // takes effect in the next frame
    }
    // Stops when one step or less is left and lands exactly on the target: at 98 with a step of 5
    // and a target of 100, the number becomes 100, not 103.
    isRunning = ratePerSecond > 0 ? numFrom < numTo - step : numFrom > numTo - step;
    numFrom = isRunning ? numFrom + step : numTo;
}

void NumberRunning::Tick() {
    auto number = (long long)(numFrom);
    if (number != lastTickNumber && soundTimer > soundTimeLength) {
        soundTimer = 0;
        lastTickNumber = number;
        SoundEffects::Play(sound);
    }
    soundTimer += Time::dt;
}

void NumberRunning::Update() {
    if (!isRunning) return;
    Advance();
    setText(prefix + (isDotFormat ? TextUtility::FormatThousands(numFrom) : Join((long long)(numFrom))) + suffix);
    if (sound) Tick();
    if (!isRunning && onDone) std::exchange(onDone, {})(); // the callback may start the next count
}
