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
    void ShowButton();
    Routine Restore();
};

// In a menu: tells a player whose progress was moved away how to get it back, right after the move and once in each run.
class WayBack : public Component {
public:
    inline static bool isTold = PerRun(isTold, false);
    Ref<SceneObject> popup;

    void Describe(Fields& fields) override { fields(FIELD(popup)); }
    void Start() override { StartRoutine(Tell()); }

private:
    Routine Tell();
};
