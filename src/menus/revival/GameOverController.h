#pragma once
#include "engine/Component.h"

class Animator;
class Text;

// The screen of a lost battle: the player's singer flies out of the stage into the light, and a button leads on, to the offer of
// a revival if there is one. A stage may bring a show of its own in its place.
class GameOverController : public Component {
public:
    std::vector<Ref<SceneObject>> listGameOverObject; // the usual show
    Ref<Animator> animator;                           // the stage's own; it leaves by the trigger "Confirm"
    Ref<SceneObject> charSprite;                      // flies in, from charPosStart to the place where it was drawn
    Ref<SceneObject> btnNext;
    Ref<Text> title, next;  // next: on that button, where it leads
    Ref<SceneObject> flash; // the player may not want it
    Vec charPosStart;       // of the singer, on the canvas

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void Hurry();          // all that comes in is there
    void OnClickNextBtn(); // once

private:
    void FlyIn();
    void ShowNext();
    void Leave();

    Vec restAt, restScale; // of charSprite
    bool isLeaving = false;
};
