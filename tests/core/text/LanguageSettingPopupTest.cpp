/*
 * Runs the language popup as the game's content describes it. A tap on a header stores the
 * language before onChosen runs and moves the highlight, and switching the popup on reads the
 * stored language again.
 */
#include "core/text/LanguageSettingPopup.h"
#include "core/text/Language.h"
#include "core/ui/TabController.h"
#include "engine/data/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/MenuTest.h"

TEST_F(MenuTest, APlayerChoosesTheLanguage) {
    constexpr int GERMAN = 0, VIETNAMESE = 9;
    Resources::Open(CONTENT_FOLDER);
    auto* popup = Resources::Spawn("ui/LanguageSettingPopup", canvas)->Get<LanguageSettingPopup>();
    // Gives back the whole list, so that two active headers at once would fail as well.
    auto active = [&] {
        std::vector<int> found;
        for (int i = 0; i < int(popup->tabHeaders.size()); i++)
            if (popup->tabHeaders[i]->active) found.push_back(i);
        return found;
    };
    int chosen = -1;
    popup->onChosen.Add(popup, [&] { chosen = Language::Current(); });
    Step(2);
    EXPECT_EQ(popup->tabHeaders.size(), 11u);
    EXPECT_EQ(active(), std::vector{Language::ENGLISH});
    popup->tabHeaders[VIETNAMESE]->Get<Button>()->Click();
    EXPECT_EQ(chosen, VIETNAMESE) << "what lies behind follows at once";
    EXPECT_EQ(active(), std::vector{VIETNAMESE});

    // The popup is hidden during the change, so the highlight has to be right when it is shown
    // again.
    popup->object->SetActive(false);
    Language::SetCurrent(GERMAN); // as the arrows of the settings do
    popup->object->SetActive(true);
    EXPECT_EQ(active(), std::vector{GERMAN});
    popup->object->DestroyNow(); // the popup goes while it still listens
    EXPECT_EQ(errors, "");
    Settings::DeleteAll();
}
