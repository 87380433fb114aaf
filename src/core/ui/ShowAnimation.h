#pragma once
#include "engine/Component.h"
#include "engine/Tween.h"

enum class ShowAnimType : int {
    ZOOM_IN,  // from large
    ZOOM_OUT, // from small
    SHAKE,
    MOVE_FROM_BOTTOM,
    MOVE_FROM_TOP,
    MOVE_FROM_LEFT,
    MOVE_FROM_RIGHT,
    FADE
};

// How a part of a menu comes in whenever it is activated, also while the game stands still.
class ShowAnimation : public Component {
public:
    ShowAnimType showAnimType = ShowAnimType::ZOOM_OUT;
    float timeAnim = 0.5f, delayTime = 0;    // seconds
    float maxZoom = 5, minZoom = 0;          // where a zoom begins, in parts of its own scale
    float maxWidth = 3000, maxHeight = 3000; // how far away a move begins
    Vec DefaultPosition;                     // where it comes to rest; at first where it was made

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void HideAnimation(); // the way back. It stays active

protected:
    bool isRealTime = true;

private:
    Tween Move(bool isShown, float seconds);
    Vec defaultScale;
};

// The same for things of the stage, which stand still with the game.
class ShowAnimationTranform : public ShowAnimation {
public:
    ShowAnimationTranform() { isRealTime = false; }
};
