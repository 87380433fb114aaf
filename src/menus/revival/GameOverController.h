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
    Ref<SceneObject> charSprite;                      // the singer, who flies from charPosStart to this object's own place
    Ref<SceneObject> btnNext;
    Ref<Text> title;
    Ref<Text> next;         // label of btnNext
    Ref<SceneObject> flash; // hidden if the player has switched off flashing lights
    Vec charPosStart;       // the singer's feet on the stage, as a place on the canvas

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void Hurry();          // the singer and btnNext appear at once where their movements would end
    void OnClickNextBtn(); // only the first call counts

private:
    void FlyIn();
    void ShowNextButton();
    void Leave();

    Vec restAt, restScale; // place and scale of charSprite at the end of the flight
    bool isLeaving = false;
};
