/*
 * Keeps a count, shows it as text and as a progress bar, and sets off a trigger when counting
 * brings it into a given range. Both ways of changing the count pass through SetCount for the
 * display, but only Count looks at the events.
 */
#include "stage/events/GameCounter.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "stage/triggers/DoTrigger.h"
#include <algorithm>

COMPONENT(GameCounter, Component);

void GameCounter::Describe(Fields& fields) {
    fields(FIELD(counterID))(FIELD(counterText))(FIELD(progressBar))(FIELD(minCount))(FIELD(maxCount))(FIELD(currentCount))(
        FIELD(prefixCounterText))(FIELD(afterFixCounterText))(FIELD(offsetCountDisplay))(FIELD(listEvents));
    fields.Command("SetCount", &GameCounter::SetCount).Command("Count", &GameCounter::Count);
}

void GameCounter::Start() {
    // The bar starts empty whatever currentCount says, until the first SetCount.
    if (progressBar) progressBar->fillAmount = 0;
}

void GameCounter::SetCount(float value) {
    currentCount = value;
    if (counterText)
        counterText->text =
            Join(prefixCounterText, TextUtility::FormatDecimal(currentCount + offsetCountDisplay), afterFixCounterText);
    if (!progressBar) return;
    // From 10 to 30, a count of 15 fills a quarter, and counts outside stay at an empty or full
    // bar. Without a real range the division would fail, so the bar is hidden.
    if (minCount < maxCount)
        progressBar->fillAmount = std::clamp((currentCount - minCount) / (maxCount - minCount), 0.f, 1.f);
    else
        progressBar->object->SetActive(false);
}

void GameCounter::Count(float amount) {
    SetCount(currentCount + amount);
    // Both ends belong to the range. With ranges 0 to 5 and 5 to 10, a count of 5 sets off only
    // the first in the list. Each further call that stays within a range sets its trigger off
    // again.
    auto fits = [this](const GameCounterEvent& e) { return e.countMin <= currentCount && currentCount <= e.countMax; };
    auto event = std::ranges::find_if(listEvents, fits);
    if (event != listEvents.end() && event->trigger) event->trigger->Trigger();
}
