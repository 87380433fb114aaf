#pragma once
#include "menus/freeplay/FreePlayTabHeaderNew.h"

class FreePlayController;
class InputField;
class LeaderboardButtonController;

// The row of tabs by which the player finds songs. Mods can be pinned to its start. During a search, it only has the mods in
// which something was found.
class FreePlayTabHeaderControllerNew : public ListOf<FreePlayTabHeaderData> {
public:
    Ref<FreePlayTabHeaderNew> tabPlayerInfoTemplate, tabAllTemplate, tabNewTemplate, tabFavoriteTemplate, tabHeaderTemplate,
        tabSeparateTemplate;
    Ref<Image> pinModButton, pinModIcon;                // light up while the selected mod is pinned
    Ref<LeaderboardButtonController> leaderboardButton; // shown instead of the pin while no mod is selected; optional
    Ref<Text> title;                                    // of the selected mod, or of the game mode
    Ref<InputField> searchInputField;
    Ref<SceneObject> searchButton, closeSearchButton;
    Ref<FreePlayController> freePlayController;

    void LoadListTabHeader();
    void SetTabEnable(int type, const std::string& modId);
    void OnClickPinModButton();
    void OpenSearchContainer(); // also opens the keyboard
    void SearchFor(const std::string& text);
    void CloseSearchContainer(); // also ends the search
    bool IsSearchOpen() const;
    void OnSearchSongValueChanged(const std::string& text);

    void OnChosen(const FreePlayTabHeaderData& tab) override;
    void Describe(Fields& fields) override;
    void Wake() override;
    void OnDisabled() override { CloseSearchContainer(); }

protected:
    Ref<CellView> TemplateFor(int index) override;

private:
    void UpdatePinModButton();
    void ShowSearch(bool isOpen);
    void ShowTabs(FreePlayTabs::List tabs);

    FreePlayTabs::List allTabs; // including those that a search hides
    FreePlayTabHeaderData selectedTab;
};
