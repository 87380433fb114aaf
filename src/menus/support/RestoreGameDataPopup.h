#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"

class Button;
class InputField;
class Text;

// Restores a backup by its code. If this player's progress was moved away, the code is filled in.
class RestoreGameDataPopup : public Component {
public:
    Ref<InputField> backupDataId; // code of the backup
    Ref<Text> hint;
    Ref<Button> restoreButton;

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void Paste();
    void OnRestoreDataButtonClicked();

private:
    void UpdateButton(); // restoreButton needs a code
    Routine Restore();
};

// Opens a popup in a menu that tells players whose progress was moved away how to get it back: right after the move, and once in
// each run.
class WayBack : public Component {
public:
    inline static bool isTold = PerRun(isTold, false); // the popup was opened in this run, after the last move
    Ref<SceneObject> popup;

    void Describe(Fields& fields) override { fields(FIELD(popup)); }
    void Start() override { StartRoutine(Tell()); }

private:
    Routine Tell();
};
