#pragma once
#include "engine/Component.h"

class Button;
class Text;

// Moves the player's progress to the backend, and tells him before what that means. Closing it breaks that off.
class BackupGameDataPopup : public Component {
public:
    Ref<Text> backupDataId; // his code
    Ref<Text> hint;         // what there is to know of it here and now
    Ref<Button> button;     // it starts

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnCopyIdButtonClicked();
    void OnBackupDataButtonClicked();

private:
    Routine Move();
};
