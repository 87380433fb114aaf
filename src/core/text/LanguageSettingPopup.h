#pragma once
#include "engine/Component.h"

class TabController;
class TabHeader;

// Lets the player choose the language: one tab for each.
class LanguageSettingPopup : public Component {
public:
    Ref<TabHeader> tabTemplate; // with a button and a label
    Ref<SceneObject> container; // where the tabs are made
    Ref<TabController> tabController;
    std::vector<Ref<TabHeader>> tabHeaders; // in the order of the languages
    Event<> onChosen;                       // the language, which may be the same

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;
    void OnSelectLanguage(const std::string& code);
};
