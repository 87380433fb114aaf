/*
 * Watches the touches in each frame and gives the object to the first finger that comes down on
 * it. TapDown and TapUp alternate, as `finger` is set by one and cleared by the other. Enabled
 * objects also stand in a static list, which KeepsFromNotes searches for the touches of the notes.
 */
#include "battle/touch/OnTapSprite.h"
#include "battle/Battle.h"
#include "core/GameLog.h"
#include "core/ui/ButtonController.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Haptics.h"
#include "engine/platform/Input.h"
#include "engine/ui/Control.h"
#include <algorithm>

COMPONENT(OnTapSprite, Component);

void OnTapSprite::Describe(Fields& fields) {
    fields(FIELD(onTap))(FIELD(onTapUp))(FIELD(messageObject))(FIELD(isPreventTouchNoteBehide))(FIELD(ignoreWhenPauseGame))(
        FIELD(ignoreWhenGameOver));
}

void OnTapSprite::Start() {
    if (auto* button = Get<ButtonController>()) onTap.Add(button, &ButtonController::HandleClick);
}

bool OnTapSprite::Contains(Vec pixel) const {
    return object->LocalRect().Contains(object->World().Inverse() * Camera::Of(*object).ToWorld(pixel));
}

bool OnTapSprite::IsIgnored() const {
    auto battle = Battle::THIS;
    return battle && ((ignoreWhenPauseGame && battle->gameState == Battle::PAUSE) ||
                      (ignoreWhenGameOver && battle->gameState == Battle::GAME_OVER));
}

bool OnTapSprite::KeepsFromNotes(const Battle& battle, Vec at, bool hasComeDown) {
    // Back to pixels, since Contains converts them with the camera of each object.
    Vec pixel = battle.mainCamera->ToPixels() * at;
    return std::ranges::any_of(active, [&](auto* thing) {
        return thing->isPreventTouchNoteBehide && (hasComeDown || thing->finger != NONE) && !thing->IsIgnored() &&
               thing->Contains(pixel);
    });
}

void OnTapSprite::Update() {
    bool isStillOn = false;
    for (const Touch& touch : Input::Touches()) {
        bool isOn = Contains(touch.at) && touch.phase != Touch::ENDED && touch.phase != Touch::CANCELLED;
        bool isMeant = touch.phase == Touch::BEGAN && isOn && !Control::IsTaken(touch.finger); // false on a button
        // This must come before the next check, which then finds the new finger on the object.
        // Otherwise the tap would end in the frame in which it began.
        if (finger == NONE && isMeant && !IsIgnored()) TapDown(touch.finger);
        if (finger == touch.finger) isStillOn = isOn;
    }
    // A finger that is no longer reported also ends the tap, because nothing has set isStillOn.
    if (finger != NONE && !isStillOn) TapUp();
}

void OnTapSprite::OnDisabled() {
    std::erase(active, this);
    // An object that is disabled during a tap gets no more updates to end it, so the release is
    // raised here.
    if (finger != NONE) TapUp();
}

void OnTapSprite::TapDown(int by) {
    finger = by;
    GameLog::Log("OnMouseDown :: ", object->name);
    Haptics::MediumImpact();
    Send("OnTapSpriteDown");
    onTap.Raise();
}

void OnTapSprite::TapUp() {
    // Cleared before the listeners run: if one of them disables the object, OnDisabled doesn't
    // raise the release again.
    finger = NONE;
    GameLog::Log("OnMouseUp :: ", object->name);
    Send("OnTapSpriteUp");
    onTapUp.Raise();
}

void OnTapSprite::Send(const char* message) const {
    if (messageObject) Action{messageObject, message, Ref<SceneObject>(object)}.Do();
}
