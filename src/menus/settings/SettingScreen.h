#pragma once
#include "engine/Component.h"
#include <map>

class ScrollView;
class Text;

// All settings of the player. Menus and the pause menu of a battle use the same template. Some changes take effect at once, the
// others when the screen closes.
class SettingScreen : public Component {
public:
    Ref<ScrollView> scrollRect;
    Ref<Text> txtVersion;
    Ref<SceneObject> buttonTapArea;             // opens the screen on which the player places the receptors
    std::vector<Ref<SceneObject>> backendParts; // shown if the backend is switched on and no song is being played
    Ref<SceneObject> privacyPolicy;             // hidden if the configuration names no such page

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void UpdateRows(); // call after a setting was changed elsewhere
    void OnUpdateLanguageText();
    void OpenScreen(const std::string& path); // shows the template at this path over the settings
    void OnShowCustomTapAreaPositionScreen();
    void OnUpdateCustomTapAreaPosition(float part); // height of the receptors, 0 to 1 of the screen's height
    void OClearCachedDataButtonClicked();
    void OnClearData();            // deletes all data of the player, after a confirmation
    void OnClickEnableDebugMode(); // the fifth tap switches debug mode on

private:
    void ShowRows(); // also scrolls to the top
    void OnLanguageChosen();

    std::map<std::string, Ref<SceneObject>> openedScreens; // screens that OpenScreen has made, by path
    int debugTapCount = 0;
    int languageOnOpen = 0;                                // the language when the settings were opened
    float deviceDelayOnOpen = 0, bluetoothDelayOnOpen = 0; // milliseconds of delay when the settings were opened
};
