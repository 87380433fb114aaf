/*
 * Shows a panel in place of an ad and reports back through two callbacks. Open starts a countdown,
 * whose end starts Finish; that grants the reward, if there is one, and calls Close, which can
 * also come earlier as a command.
 */
#include "ads/AdPanel.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/ui/TimeCountDown.h"
#include "core/util/KeptTemplate.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"

COMPONENT(AdPanel, Component);

void AdPanel::Describe(Fields& fields) {
    fields(FIELD(sheet))(FIELD(countdown))(FIELD(message))(FIELD(star));
    fields.Command("Close", &AdPanel::Close);
}

AdPanel* AdPanel::Instance() { return KeptTemplate<AdPanel>("AdPanel"); }

static void Pop(const Ref<SceneObject>& thing) {
    // Ends a running punch first, as the next one takes the current scale as its base.
    KillTweens(thing.Get(), true);
    Punch(thing, thing->scale, {0.15f, 0.15f}, 0.4f, 4).InRealTime();
}

static const char* MessageOf(AdsSdk::Kind kind) {
    switch (kind) {
    case AdsSdk::INTERSTITIAL: return "An ad would play here. It goes on in a moment.";
    case AdsSdk::APP_OPEN: return "Good to see you! An ad would greet you here. It goes on in a moment.";
    default: return "An ad would play here. Stay until the end, and the reward is yours.";
    }
}

// `earned` is called only for the two rewarded kinds, `closed` for all, so `closed` must never be
// empty.
void AdPanel::Open(AdsSdk::Kind kind, std::function<void()> earned, std::function<void()> closed) {
    constexpr int SECONDS = 5;
    isForReward = kind == AdsSdk::REWARDED || kind == AdsSdk::REWARDED_INTERSTITIAL;
    onEarned = std::move(earned);
    onClosed = std::move(closed);
    // Otherwise the Finish of an earlier ad could close this one.
    finishing.Stop();
    message->text = Translated(MessageOf(kind));
    star->SetActive(false);
    countdown->object->SetActive(true);
    sheet->Open();
    countdown->StartRun(
        SECONDS, [this] { finishing = StartRoutine(Finish()); }, [this](int) { Pop(countdown->object); });
}

Routine AdPanel::Finish() {
    if (isForReward) {
        // Before the pause, so closing during that second doesn't cost the reward.
        onEarned();
        message->text = Translated("The reward is yours!");
        countdown->object->SetActive(false);
        star->SetActive(true);
        Pop(star);
        co_yield RealSeconds(1);
    }
    Close();
}

void AdPanel::Close() {
    // Finish gets here too after an early close; this keeps onClosed to one call per opening.
    if (!sheet->IsOpen()) return;
    countdown->Stop();
    sheet->Close();
    onClosed();
}
