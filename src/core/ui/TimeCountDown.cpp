/*
 * Counts down by the real time measured between two ticks, so a late frame doesn't slow the
 * countdown. StartRun sets the time and the callbacks; Update calls Advance when updateInterval
 * has passed, and Advance shows the time and reports a lower second. The end is noticed in the
 * Update after the one that reached 0, so 0 is shown before whenFinished is called.
 */
#include "core/ui/TimeCountDown.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"

COMPONENT(TimeCountDown, Component);

void TimeCountDown::Describe(Fields& fields) {
    fields(FIELD(text))(FIELD(isTimeFormat))(FIELD(prefixTxt))(FIELD(endTxt))(FIELD(time))(FIELD(updateInterval));
}

void TimeCountDown::Wake() {
    if (!text) text = Get<Text>();
    if (!prefixTxt.empty()) prefixText = Translated(prefixTxt);
    if (!endTxt.empty()) endText = Translated(endTxt);
}

void TimeCountDown::Start() {
    // A countdown that was begun before Start isn't begun again, which would drop its callbacks.
    if (time > 0 && !isRunning) StartRun(int(time));
}

void TimeCountDown::StartRun(int seconds, Callback whenFinished, std::function<void(int)> eachSecond) {
    time = seconds;
    lastSecond = seconds;
    lastTick = Time::real;
    isRunning = true;
    onFinish = std::move(whenFinished);
    onSecond = std::move(eachSecond);
    ShowTime();
}

void TimeCountDown::Update() {
    if (isRunning && time <= 0) {
        // Cleared before the callback, because a StartRun in there sets it to true again.
        isRunning = false;
        if (onFinish) std::exchange(onFinish, {})(); // the callback may start the next countdown
    }
    if (isRunning && Time::real >= lastTick + updateInterval) Advance();
}

void TimeCountDown::Advance() {
    time -= float(Time::real - lastTick);
    lastTick = Time::real;
    ShowTime();
    // With an interval below 1 second, several ticks can fall in the same second. After a late
    // frame the value can drop from 10 to 7, which makes one call, with 7.
    if (SecondsLeft() >= lastSecond) return;
    lastSecond = SecondsLeft();
    if (auto tell = onSecond) tell(lastSecond); // copied, since it may start the next countdown
}

// After a tick of 1.01 seconds, 10 has become 8.99 and still counts as 9. A time below 0 gives 0.
int TimeCountDown::SecondsLeft() const { return std::max(0, int(std::ceil(time))); }

void TimeCountDown::ShowTime() {
    if (!text) return;
    setText(prefixText + (isTimeFormat ? TextUtility::FormatDurationText(SecondsLeft()) : Join(SecondsLeft())) + endText);
}

void TimeCountDown::setText(const std::string& newText) { text->text = newText; }
