#pragma once
#include "engine/Component.h"
#include <map>

class ScrollView;
class Text;

// All that the player can set up, as a template that menus and the pause menu of a battle have. What a setting means at once
// happens as it is changed, and the rest when the screen closes.
class SettingScreen : public Component {
public:
    Ref<ScrollView> scrollRect;
    Ref<Text> txtVersion;
    Ref<SceneObject> buttonTapArea;             // to the screen on which the player places the arrows himself
    std::vector<Ref<SceneObject>> backendParts; // what needs the backend, and no song that is on
    Ref<SceneObject> privacyPolicy;             // where there is one

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void UpdateRows();                        // after something has changed elsewhere
    void OnUpdateLanguageText();              // after the language has changed
    void OpenScreen(const std::string& path); // a template, over this one
    void OnShowCustomTapAreaPositionScreen();
    void OnUpdateCustomTapAreaPosition(float part); // of the screen's height: that far up he wants them
    void OClearCachedDataButtonClicked();
    void OnClearData();            // all that is stored of the player, once he has said yes
    void OnClickEnableDebugMode(); // the fifth tap does it

private:
    void ShowRows(); // from the top
    void OnLanguageChosen();

    std::map<std::string, Ref<SceneObject>> screens; // those opened so far, by their path
    int languageOnOpen = 0, debugTapCount = 0;
    float deviceDelayOnOpen = 0, bluetoothDelayOnOpen = 0; // milliseconds
};
