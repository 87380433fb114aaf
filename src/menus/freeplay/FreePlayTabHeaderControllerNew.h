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
    Ref<Text> title;                                    // name of the selected mod or, without one, of the game mode
    Ref<InputField> searchInputField;
    Ref<SceneObject> searchButton, closeSearchButton;
    Ref<FreePlayController> freePlayController;

    void LoadListTabHeader();                              // fills the row with the tabs of the game mode
    void SetTabEnable(int type, const std::string& modId); // marks this tab as selected
    void OnClickPinModButton();                            // pins the selected mod, or takes the pin away
    void OpenSearchContainer();                            // opens the search field, with the keyboard
    void SearchFor(const std::string& text);               // opens the search field with this text
    void CloseSearchContainer();                           // closes the search field, and ends the search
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

    FreePlayTabs::List allTabs;        // tabs of the game mode, even if a search hides them
    FreePlayTabHeaderData selectedTab; // copy of the tab that is active
};
