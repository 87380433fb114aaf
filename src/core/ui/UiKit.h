#pragma once
#include "engine/Component.h"

// Lets whoever builds screens try the popups of the interface kit, in the scene "UiKit" that shows it.
class UiKit : public Component {
public:
    void Describe(Fields& fields) override;
    void ShowMessage();
    void ShowQuestion();
    void ShowChoice();
    void ShowToast();
    void OnLanguageChosen();
};
