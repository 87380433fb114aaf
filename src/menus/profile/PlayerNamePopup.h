#pragma once
#include "engine/Component.h"

class InputField;
class Text;

// Asks the player for the name that others see. Belongs on a sheet. All scenes share one such popup.
class PlayerNamePopup : public Component {
public:
    Ref<Text> reason; // what the name is needed for
    Ref<InputField> nameField;

    // ---- Open the popup, and wait until it is closed. `reason` says in the player's language what the name is needed for.
    static RoutineOf<bool> AskName(std::string reason = {}); // asks only players without a name; false: there is still none
    static Routine ChangeName(std::string reason = {});      // asks even if there is a name already

    void SaveName();

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void Open(const std::string& why);
};
