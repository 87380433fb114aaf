/*
 * Shows and hides a panel by copying a marker's position to its own object, at once and without a
 * tween.
 */
#include "core/ui/Popup.h"

COMPONENT(Popup, Component);

void Popup::Describe(Fields& fields) {
    fields(FIELD(hidePos))(FIELD(showPos))(FIELD(popup));
    fields.Command("showPopup", &Popup::showPopup).Command("hidePopup", &Popup::hidePopup).Command("ReShow", &Popup::ReShow);
}

void Popup::showPopup() {
    (popup ? popup.Get() : object)->SetActive(true);
    MoveGuiElement(showPos->at);
}

void Popup::hidePopup() { MoveGuiElement(hidePos->at); }
void Popup::ReShow() { StartRoutine(ReShowRoutine()); }

Routine Popup::ReShowRoutine() {
    hidePopup();
    // Without this wait the panel would be back at showPos before anybody could see it gone.
    co_yield Seconds(0.2);
    showPopup();
}
