#pragma once
#include "engine/Component.h"

// What the buttons of the scene "UiKit" do. Those who build screens can try the game's popups there.
class UiKit : public Component {
public:
    void Describe(Fields& fields) override;
    void ShowMessage();
    void ShowQuestion();
    void ShowChoice();
    void ShowToast();
    void OnLanguageChosen();
};
