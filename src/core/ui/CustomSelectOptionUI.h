#pragma once
#include "engine/Component.h"

class Button;

// A choice of which one is seen at a time, with a button to each side.
class CustomSelectOptionUI : public Component {
public:
    std::vector<Ref<SceneObject>> optionObjs;
    Ref<Button> btnNext, btnPrevious, btnSelection; // btnSelection, which need not be there, leads on like btnNext
    bool isCircleLoop = false;                      // from the last one to the first
    Event<int> onNextAction, onPreviousAction;      // the player has chosen this one

    void Describe(Fields& fields) override;
    void Start() override;
    void SetCurrentSelection(int index); // one that isn't there changes nothing

private:
    void Next() { Move(1, onNextAction); }
    void Previous() { Move(-1, onPreviousAction); }
    void Move(int step, Event<int>& told);
    int currentIndex = -1;
};
