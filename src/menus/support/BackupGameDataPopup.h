#pragma once
#include "engine/Component.h"

class Button;
class Text;

// Moves the player's progress to the backend, and tells beforehand what that means. Closing the popup cancels the move.
class BackupGameDataPopup : public Component {
public:
    Ref<Text> backupDataId; // code of the backup
    Ref<Text> hint;         // what the player should know before the move
    Ref<Button> button;     // starts the move

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnCopyIdButtonClicked();
    void OnBackupDataButtonClicked();

private:
    Routine MoveAway();
};
