/*
 * Tweens an object from a starting state to its normal one on activation, and back on
 * HideAnimation. Wake has to store the normal scale and position before its own Move changes them.
 * Wake and OnDisabled use a Move of 0 seconds to put the object into the starting state, from
 * which the next OnEnabled animates. Each Move first ends the tween of the one before, so the two
 * directions don't compete.
 */
#include "core/ui/ShowAnimation.h"
#include "engine/draw/Graphic.h"

COMPONENT(ShowAnimation, Component);
COMPONENT(ShowAnimationTranform, ShowAnimation);

void ShowAnimation::Describe(Fields& fields) {
    fields(FIELD(showAnimType))(FIELD(timeAnim))(FIELD(delayTime))(FIELD(maxZoom))(FIELD(minZoom))(FIELD(maxWidth))(
        FIELD(maxHeight));
    fields.Command("HideAnimation", &ShowAnimation::HideAnimation);
}

void ShowAnimation::Wake() {
    defaultScale = object->scale;
    DefaultPosition = object->at;
    Move(false, 0);
}

void ShowAnimation::OnEnabled() {
    Tween move = Move(true, timeAnim).After(delayTime);
    if (isRealTime) std::move(move).InRealTime();
}

void ShowAnimation::OnDisabled() { Move(false, 0); }
// Runs in real time whatever isRealTime says, and without delayTime.
void ShowAnimation::HideAnimation() { Move(false, timeAnim).InRealTime(); }

Tween ShowAnimation::Move(bool isShown, float seconds) {
    KillTweens(this, showAnimType == ShowAnimType::SHAKE); // ends a shake properly, so that the object doesn't stay askew
    float away = isShown ? 0 : 1;
    auto move = [&]() -> Tween {
        switch (showAnimType) {
        // With a maxZoom of 5, a normal scale of 2 begins at 10 and ends at 2.
        case ShowAnimType::ZOOM_IN: return ScaleTo(object, defaultScale * (isShown ? 1 : maxZoom), seconds);
        case ShowAnimType::ZOOM_OUT: return ScaleTo(object, defaultScale * (isShown ? 1 : minZoom), seconds);
        // With a normal y of 100 and a maxHeight of 3000, the object begins at -2900 and ends at
        // 100.
        case ShowAnimType::MOVE_FROM_BOTTOM: return MoveY(object, DefaultPosition.y - away * maxHeight, seconds);
        case ShowAnimType::MOVE_FROM_TOP: return MoveY(object, DefaultPosition.y + away * maxHeight, seconds);
        case ShowAnimType::MOVE_FROM_LEFT: return MoveX(object, DefaultPosition.x - away * maxWidth, seconds);
        case ShowAnimType::MOVE_FROM_RIGHT: return MoveX(object, DefaultPosition.x + away * maxWidth, seconds);
        case ShowAnimType::FADE:
            // isShown serves as the target alpha: true is 1, false is 0.
            if (object->graphic) return Fade(object->graphic, isShown, seconds);
            break;
        case ShowAnimType::SHAKE:
            if (isShown) return ShakeAngle(object, 10, seconds);
        }
        // Reached by FADE without a graphic and by SHAKE when hiding. The empty call gives the
        // callers a Tween all the same, on which they can set After and InRealTime.
        return CallAfter(this, 0, {});
    };
    // By this Id the next Move finds the tween and ends it.
    return move().Id(this);
}
