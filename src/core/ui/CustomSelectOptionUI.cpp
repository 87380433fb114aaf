/*
 * The next and previous buttons lead to Move, which works out the new index, lets
 * SetCurrentSelection show that option and then raises the event. A selection made directly
 * through SetCurrentSelection raises no event.
 */
#include "core/ui/CustomSelectOptionUI.h"
#include "engine/ui/Button.h"

COMPONENT(CustomSelectOptionUI, Component);

void CustomSelectOptionUI::Describe(Fields& fields) {
    fields(FIELD(optionObjs))(FIELD(btnNext))(FIELD(btnPrevious))(FIELD(btnSelection))(FIELD(isCircleLoop));
    fields(FIELD(onNextAction))(FIELD(onPreviousAction));
}

void CustomSelectOptionUI::Start() {
    btnNext->onClick.Add(this, &CustomSelectOptionUI::Next);
    btnPrevious->onClick.Add(this, &CustomSelectOptionUI::Previous);
    if (btnSelection) btnSelection->onClick.Add(this, &CustomSelectOptionUI::Next);
    // Keeps an option that other code has chosen before Start.
    if (currentIndex < 0) SetCurrentSelection(0);
}

void CustomSelectOptionUI::SetCurrentSelection(int index) {
    int count = int(optionObjs.size());
    if (index < 0 || index >= count) return;
    currentIndex = index;
    for (int i = 0; i < count; i++) SetShown(optionObjs[i], i == index);
    SetShown(btnNext, isCircleLoop || index < count - 1);
    SetShown(btnPrevious, isCircleLoop || index > 0);
}

void CustomSelectOptionUI::Move(int step, Event<int>& told) {
    int count = int(optionObjs.size()), index = currentIndex + step;
    // Adding count first keeps the remainder from being negative: with 3 options, a step back from
    // 0 gives (-1 + 3) % 3 = 2.
    if (isCircleLoop && count > 0) index = (index + count) % count;
    if (index < 0 || index >= count) return;
    SetCurrentSelection(index);
    told.Raise(index);
}
