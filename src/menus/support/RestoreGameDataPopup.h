#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"

class Button;
class InputField;
class Text;

// Brings a backup back by its code. Of a player whose progress is away it knows the code.
class RestoreGameDataPopup : public Component {
public:
    Ref<InputField> backupDataId; // the code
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

// In a menu: shows a player whose progress is away how to get it back, right after it has gone and once a run.
class WayBack : public Component {
public:
    inline static bool isTold = PerRun(isTold, false);
    Ref<SceneObject> popup;

    void Describe(Fields& fields) override { fields(FIELD(popup)); }
    void Start() override { Run(Tell()); }

private:
    Routine Tell();
};
