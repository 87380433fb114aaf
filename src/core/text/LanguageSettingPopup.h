#pragma once
#include "engine/Component.h"

class TabController;
class TabHeader;

// Lets the player choose the language, with a tab for each language.
class LanguageSettingPopup : public Component {
public:
    Ref<TabHeader> tabTemplate; // copied for each language; has a button and a label
    Ref<SceneObject> container; // parent of the tabs
    Ref<TabController> tabController;
    std::vector<Ref<TabHeader>> tabHeaders; // in the order of GameConfig's languages
    Event<> onChosen;                       // the player chose a language, maybe the same one

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void OnSelectLanguage(const std::string& code);
};
