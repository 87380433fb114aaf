#pragma once
#include "engine/Component.h"

class Text;

// A panel that tells the player why something can't be done now.
class SomethingWentWrong : public Component {
public:
    Ref<Text> txtContent;

    void Describe(Fields& fields) override;
    void ShowWarning(const std::string& text); // in the player's language
    void Hide();
};
