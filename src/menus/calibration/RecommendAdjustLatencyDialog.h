#pragma once
#include "engine/Component.h"
#include "stage/IStageDialog.h"

// Asks after a song whether to measure the delay of wireless sound, and starts the test if the player agrees.
class RecommendAdjustLatencyDialog : public Component, public IStageDialog {
public:
    Ref<SceneObject> box;  // holds the question
    Ref<SceneObject> test; // the delay test; when it closes, the dialog ends

    void Load(const std::string&) override { object->SetActive(true); }
    void OnClickYes();
    void End() { object->SetActive(false); }

    void Describe(Fields& fields) override;
    void Update() override;
};
