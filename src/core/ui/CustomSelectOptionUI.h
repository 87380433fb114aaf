#pragma once
#include "engine/Component.h"

class Button;

// A choice among objects of which one is shown at a time, with buttons for the next and the previous one.
class CustomSelectOptionUI : public Component {
public:
    std::vector<Ref<SceneObject>> optionObjs;
    Ref<Button> btnNext, btnPrevious;
    Ref<Button> btnSelection;                  // also leads to the next option; may be missing
    bool isCircleLoop = false;                 // the first option follows the last
    Event<int> onNextAction, onPreviousAction; // with the index of the new option

    void Describe(Fields& fields) override;
    void Start() override;
    void SetCurrentSelection(int index); // ignores an index out of range

private:
    void Next() { Move(1, onNextAction); }
    void Previous() { Move(-1, onPreviousAction); }
    void Move(int step, Event<int>& told);
    int currentIndex = -1; // -1: no option has been shown yet
};
