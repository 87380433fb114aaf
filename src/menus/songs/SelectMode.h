#pragma once
#include "core/GameMode.h"
#include "engine/Component.h"

// The picker of the difficulty. There is one difficulty for the whole game, so all pickers show the same.
class SelectMode : public Component {
public:
    DifficultMode currentDifficultMode = DifficultMode::normal;
    std::vector<Ref<SceneObject>> listDifficultMode; // a label for each difficulty, from easy to hell
    Event<> onValueChanged;                          // any picker has changed the difficulty, or this picker has appeared
    bool canShowAds = true;                          // an ad may follow a choice
    static inline Event<> onChosen;                  // the difficulty has been chosen, on any picker

    void NextMode() { Step(1); }
    void PreviousMode() { Step(-1); }
    void Choose(DifficultMode difficulty);

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override { UpdateTextDifficultMode(); }

private:
    void Step(int by);
    void UpdateTextDifficultMode();
};
