#pragma once
#include "engine/Component.h"

class InputField;
class Text;

// Asks the player for the name that others see. Belongs on a sheet. All scenes share one such popup.
class PlayerNamePopup : public Component {
public:
    Ref<Text> reason; // what the name is needed for
    Ref<InputField> nameField;

    // Asks if the player has no name yet, and waits until the popup is closed. True: there is a name now. The reason must be
    // translated.
    static RoutineOf<bool> AskName(std::string reason = {});
    static Routine ChangeName(std::string reason = {}); // also asks if there is a name already

    void SaveName();

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void Open(const std::string& why);
};
