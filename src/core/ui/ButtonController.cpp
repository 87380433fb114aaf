/*
 * A click runs through HandleClick, which gives the feedback, settles the web address and then
 * either calls Act at once or starts a blinking routine that calls Act at its end.
 * GameStatic::IsButtonBlinking is shared by all buttons, so while one blinks, a click on another
 * blinking button starts nothing. Apart from clicks, Update lets the button's children sink and
 * rise with the press.
 */
#include "core/ui/ButtonController.h"
#include "core/GameStatic.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteConfig.h"
#include "core/util/DelayedCallHost.h"
#include "core/util/SoundEffects.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Haptics.h"
#include "engine/ui/Button.h"

COMPONENT(ButtonController, Component);

void ButtonController::Describe(Fields& fields) {
    fields(FIELD(onClickEvent))(FIELD(sound))(FIELD(soundName))(FIELD(isVibrate))(FIELD(pressDepth));
    fields(FIELD(url))(FIELD(gameConfigNameUrl))(FIELD(remoteConfigNameUrl));
    fields(FIELD(isBlinking))(FIELD(timeBlink))(FIELD(totalTimeBlink))(FIELD(delayTimeBlink))(FIELD(blinkTransform));
    fields.Command("HandleClick", &ButtonController::HandleClick);
}

void ButtonController::Start() {
    button = Get<Button>();
    if (button) button->onClick.Add(this, &ButtonController::HandleClick);
}

void ButtonController::Update() { Sink(button && button->IsPressed()); }

void ButtonController::Sink(bool isDown) {
    // Moves the children just once per change; without this check a held button would sink by
    // pressDepth in every frame.
    if (isDown == isSunk) return;
    isSunk = isDown;
    for (auto& child : object->Children()) child->at.y += isDown ? -pressDepth : pressDepth;
}

// ---- a click
static Routine Blink(Ref<ButtonController> button) {
    struct Mark { // taken back even if the routine ends early, such as by a change of scene
        Mark() { GameStatic::IsButtonBlinking = true; }

        ~Mark() { GameStatic::IsButtonBlinking = false; }
    } mark;

    // Children that are inactive now are left out, so the blinking doesn't reveal them.
    std::vector<Ref<SceneObject>> parts;
    for (auto& part : button->blinkTransform->Children())
        if (part->IsActive()) parts.push_back(part.get());

    bool isShown = false;
    // With 0.1 and 0.5 seconds the parts are hidden, shown, hidden, shown and hidden, and stay
    // hidden through the delay. timeBlink must be above 0, or elapsed never reaches the total.
    for (float elapsed = 0; button && elapsed < button->totalTimeBlink; isShown = !isShown) {
        elapsed += button->timeBlink;
        for (auto& part : parts) SetShown(part, isShown);
        co_yield Seconds(button->timeBlink);
    }
    if (button) co_yield Seconds(button->delayTimeBlink);
    for (auto& part : parts) SetShown(part, true);
}

static Routine BlinkRoutine(Ref<ButtonController> button) {
    co_await Blink(button);
    if (button) button->Act();
}

void ButtonController::HandleClick() {
    if (sound)
        SoundEffects::Play(sound);
    else if (!soundName.empty())
        SoundEffects::Play(soundName);
    const GameConfig::Field* named = GameConfig::Find(gameConfigNameUrl);
    if (named && named->type == GameConfig::Field::TEXT) url = *static_cast<const std::string*>(named->value);
    // Asked last, so the remote value wins over the GameConfig text. The result stays in url for
    // later clicks.
    if (!remoteConfigNameUrl.empty()) url = RemoteConfig::GetRemoteString(remoteConfigNameUrl, url);
    if (isVibrate) Haptics::LightImpact();

    if (!isBlinking) return Act();
    // A click dropped here has already had its sound and vibration.
    if (GameStatic::IsButtonBlinking) return;
    if (!blinkTransform) blinkTransform = object;
    DelayedCallHost::Instance()->StartRoutine(BlinkRoutine(this)); // goes on even if the button gets hidden
}

void ButtonController::Act() {
    std::string address = url; // copied, since the action may destroy the button
    onClickEvent.Raise();
    OpenAddress(address);
}
