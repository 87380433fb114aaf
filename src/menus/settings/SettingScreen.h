#pragma once
#include "engine/Component.h"

class ScrollView;
class Text;

// All that the player can set up, as a template that menus and the pause menu of a battle have. What a setting means at once
// happens as it is changed, and the rest when the screen closes.
class SettingScreen : public Component {
public:
    Ref<ScrollView> scrollRect;
    Ref<Text> txtVersion;

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void OnUpdateLanguageText(); // after the language has changed
    void OClearCachedDataButtonClicked();
    void OnClearData();            // all that is stored of the player, once he has said yes
    void OnClickEnableDebugMode(); // the fifth tap does it

private:
    void ShowRows();
    void ClearData();
    void OnRestartApp();

    int languageOnOpen = 0, debugTapCount = 0;
    float deviceDelayOnOpen = 0; // milliseconds
};
