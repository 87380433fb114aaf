#pragma once
#include "engine/Component.h"

class Animator;
class Text;

// The screen of a lost battle: the player's singer flies into the light. A button leads on, to a revival if one is offered. A
// stage may bring a show of its own instead.
class GameOverController : public Component {
public:
    std::vector<Ref<SceneObject>> listGameOverObject; // hidden if the stage has a show of its own
    Ref<Animator> animator;                           // the stage's own show or null; the trigger "Confirm" ends it
    Ref<SceneObject> charSprite;                      // the singer, who flies here from charPosStart
    Ref<SceneObject> btnNext;
    Ref<Text> title, next;  // next: label of btnNext
    Ref<SceneObject> flash; // hidden if the player has switched off flashing lights
    Vec charPosStart;       // on the canvas

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void Hurry();          // finishes all movements at once
    void OnClickNextBtn(); // only the first call counts

private:
    void FlyIn();
    void ShowNext();
    void Leave();

    Vec restAt, restScale; // of charSprite, at the end of its flight
    bool isLeaving = false;
};
