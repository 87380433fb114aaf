/*
 * Steps through the difficulties and shows the label of the current one. A choice goes to
 * CurrentPlay first; then onChosen makes the active pickers read it back from there, so
 * currentDifficultMode is just a copy.
 */
#include "menus/songs/SelectMode.h"
#include "flow/Interstitial.h"
#include "songs/CurrentPlay.h"

COMPONENT(SelectMode, Component);

void SelectMode::Describe(Fields& fields) {
    fields(FIELD(listDifficultMode))(FIELD(canShowAds))(FIELD(onValueChanged));
    fields.Command("NextMode", &SelectMode::NextMode).Command("OnClickCurrentMode", &SelectMode::NextMode);
    fields.Command("PreviousMode", &SelectMode::PreviousMode);
}

void SelectMode::Wake() {
    onChosen.Add(this, [this] {
        // A hidden picker can skip this, because OnEnabled updates it when it appears.
        if (object->IsActiveInScene()) UpdateTextDifficultMode();
    });
}

void SelectMode::Step(int by) {
    constexpr int COUNT = int(DifficultMode::hell) + 1;
    // COUNT is added so that the remainder can't be negative: from 0, a step of -1 gives COUNT -
    // 1, which is hell.
    Choose(DifficultMode((int(currentDifficultMode) + by + COUNT) % COUNT));
    if (canShowAds) Interstitial::ShowUnawaited(false);
}

void SelectMode::Choose(DifficultMode difficulty) {
    CurrentPlay::ins->ChooseDifficulty(difficulty);
    onChosen.Raise();
}

void SelectMode::UpdateTextDifficultMode() {
    if (CurrentPlay::ins) currentDifficultMode = CurrentPlay::ins->gameDifficultMode();
    for (std::size_t i = 0; i < listDifficultMode.size(); i++)
        SetShown(listDifficultMode[i], DifficultMode(i) == currentDifficultMode);
    onValueChanged.Raise();
}
