#pragma once
#include "engine/Component.h"

class InputField;
class Text;

// Asks the player for the name that others see. Lies on a sheet, which is there once, over all scenes.
class PlayerNamePopup : public Component {
public:
    Ref<Text> reason; // what he needs a name for
    Ref<InputField> nameField;

    // Where he has none as yet; ends once the question is gone. True: he has one. A reason is in his language already.
    static RoutineOf<bool> AskName(std::string reason = {});
    static Routine ChangeName(std::string reason = {}); // also where he has one

    void SaveName();

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void Open(const std::string& why);
};
