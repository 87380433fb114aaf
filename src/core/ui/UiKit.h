#pragma once
#include "engine/Component.h"

// The buttons of the scene "UiKit", where those who build screens can try the popups of the interface kit.
class UiKit : public Component {
public:
    void Describe(Fields& fields) override;
    void ShowMessage();
    void ShowQuestion();
    void ShowChoice();
    void ShowToast();
    void OnLanguageChosen();
};
