/*
 * Builds a tab for each language when the popup starts, and marks the current one whenever the
 * popup is enabled. A click stores the language, renews the labels below the popup and then raises
 * onChosen.
 */
#include "core/text/LanguageSettingPopup.h"
#include "core/config/GameConfig.h"
#include "core/text/Language.h"
#include "core/text/TextTranslatorUI.h"
#include "core/ui/TabController.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include <algorithm>

COMPONENT(LanguageSettingPopup, Component);

void LanguageSettingPopup::Describe(Fields& fields) {
    fields(FIELD(tabTemplate))(FIELD(container))(FIELD(tabController))(FIELD(onChosen));
    fields.Command("OnSelectLanguage", &LanguageSettingPopup::OnSelectLanguage);
}

void LanguageSettingPopup::Start() {
    for (std::size_t i = 0; i < GameConfig::LANGUAGES_NAME.size(); i++) {
        TabHeader* tab = tabTemplate->object->Clone(container.Get())->Get<TabHeader>();
        tab->text->text = GameConfig::LANGUAGES_NAME[i];
        Ref<Button>(tab->Get<Button>())->onClick.Add(this, [this, i, tab] {
            OnSelectLanguage(GameConfig::LANGUAGES_CODE[i]);
            tab->setActive(true);
        });
        tabHeaders.push_back(tab);
    }
    tabController->Init();
    // The tabs exist only now, so the current one is marked here. An earlier call of OnEnabled
    // finds an empty list and does nothing.
    OnEnabled();
}

void LanguageSettingPopup::OnEnabled() {
    std::size_t current = std::size_t(Language::Current());
    if (current < tabHeaders.size()) tabHeaders[current]->setActive(true);
}

void LanguageSettingPopup::OnSelectLanguage(const std::string& code) {
    auto found = std::ranges::find(GameConfig::LANGUAGES_CODE, code);
    // An unknown code leaves the language as it is, but the labels are still renewed and onChosen
    // is still raised.
    if (found != GameConfig::LANGUAGES_CODE.end()) Language::SetCurrent(int(found - GameConfig::LANGUAGES_CODE.begin()));
    // Comes after the language is stored, since the labels look up their texts in the current one.
    for (auto* label : object->GetAllBelow<TextTranslatorUI>()) label->OnUpdateTextLandguage();
    onChosen.Raise();
}
