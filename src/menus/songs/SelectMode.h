#pragma once
#include "core/GameMode.h"
#include "engine/Component.h"

// The picker of the difficulty. There is one difficulty for the whole game, so all pickers show the same.
class SelectMode : public Component {
public:
    DifficultMode currentDifficultMode = DifficultMode::normal;
    std::vector<Ref<SceneObject>> listDifficultMode; // the label of each, from easy to hell
    Event<> onValueChanged;                          // here or elsewhere; also as it appears
    bool canShowAds = true;                          // after a choice
    static inline Event<> onChosen;                  // at any of them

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
