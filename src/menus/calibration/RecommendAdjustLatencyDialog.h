#pragma once
#include "engine/Component.h"
#include "stage/IStageDialog.h"

// Asks after a song whether the delay of wireless sound shall be measured, and lets the player do it at once.
class RecommendAdjustLatencyDialog : public Component, public IStageDialog {
public:
    Ref<SceneObject> box;  // with the question
    Ref<SceneObject> test; // ends the dialog when it closes

    void Load(const std::string&) override { object->SetActive(true); }
    void OnClickYes();
    void End() { object->SetActive(false); }

    void Describe(Fields& fields) override;
    void Update() override;
};
