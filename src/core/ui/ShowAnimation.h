#pragma once
#include "engine/Component.h"
#include "engine/Tween.h"

enum class ShowAnimType : int {
    ZOOM_IN,  // from large to normal
    ZOOM_OUT, // from small to normal
    SHAKE,
    MOVE_FROM_BOTTOM,
    MOVE_FROM_TOP,
    MOVE_FROM_LEFT,
    MOVE_FROM_RIGHT,
    FADE
};

// Animates a part of a menu whenever it is activated, also while the game is paused.
class ShowAnimation : public Component {
public:
    ShowAnimType showAnimType = ShowAnimType::ZOOM_OUT;
    float timeAnim = 0.5f;                   // seconds of the animation
    float delayTime = 0;                     // seconds before the animation
    float maxZoom = 5, minZoom = 0;          // factors of the object's scale at which ZOOM_IN and ZOOM_OUT begin
    float maxWidth = 3000, maxHeight = 3000; // units from DefaultPosition at which a movement begins
    Vec DefaultPosition;                     // where a movement ends; at first the object's own place

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void HideAnimation(); // plays the animation backwards; the object stays active

protected:
    bool isRealTime = true; // false: the animation pauses with the game

private:
    Tween Move(bool isShown, float seconds);
    Vec defaultScale;
};

// ShowAnimation for things on the stage, which pause with the game.
class ShowAnimationTranform : public ShowAnimation {
public:
    ShowAnimationTranform() { isRealTime = false; }
};
