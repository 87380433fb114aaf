#pragma once
#include "engine/Component.h"

class InputField;
class ScrollView;
class Text;

// All that the player can set up, as a template that menus and the pause menu of a battle have. What a setting means at once
// happens as it is changed, and the rest when the screen closes.
class SettingScreen : public Component {
public:
    Ref<ScrollView> scrollRect;
    Ref<Text> txtVersion;
    Ref<SceneObject> buttonTapArea;   // to the screen on which the player places the arrows himself, once there is one
    Ref<SceneObject> debugPanel;      // for testers
    Ref<InputField> debugSongDataUrl; // where the song catalogue comes from

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void OnUpdateLanguageText(); // after the language has changed
    void OnShowCustomTapAreaPositionScreen();
    void OnUpdateCustomTapAreaPosition(float pixels); // from the lower edge: that is where he wants them
    void OClearCachedDataButtonClicked();
    void OnClearData();            // all that is stored of the player, once he has said yes
    void OnClickEnableDebugMode(); // the fifth tap does it

private:
    void ShowRows(); // from the top
    void UpdateRows();
    void ClearData();
    void OnRestartApp();

    Ref<SceneObject> adjustTapAreaScreen;
    int languageOnOpen = 0, debugTapCount = 0;
    float deviceDelayOnOpen = 0, bluetoothDelayOnOpen = 0; // milliseconds
};
