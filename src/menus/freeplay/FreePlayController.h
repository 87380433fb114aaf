#pragma once
#include "engine/Component.h"
#include "menus/freeplay/FreePlaySetting.h"

class FreePlayTabHeaderControllerNew;
class ListSongController;

// Where the player has left the song list of one game mode.
struct FreePlayModeState {
    int lastTab = 1;         // ListSongController::Tab
    std::string lastId;      // id of the mod on this tab; empty: the tab has none
    int lastScrollIndex = 0; // first visible row

    void Describe(Fields& fields) { fields(FIELD(lastTab))(FIELD(lastId))(FIELD(lastScrollIndex)); }
};

// The song screen that all modes with single songs share. Opens with the rows of the current mode, where the player left it, even
// after a restart.
class FreePlayController : public Component {
public:
    Ref<ListSongController> listSongController;
    Ref<FreePlayTabHeaderControllerNew> tabHeaderController;
    std::vector<FreePlaySetting> freePlaySettings; // modes without an entry use that of free play
    Ref<SceneObject> choice;                       // button beside the difficulty, to the player's looks; some modes replace it
    GameMode gameMode = GameMode::FreePlay;

    // Opens a tab. If that tab is open already and `isForced` is false, scrolls to its top or, the next time, to its end.
    void SelectListSong(int tab, bool isForced, const std::string& id, int scrollIndex = 0);
    void SearchSong(const std::string& text); // an empty text ends the search, and the list is where it was before
    void OnBackButtonClick();                 // closes the search or, without one, the screen

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    FreePlayModeState GetModeState() const;
    void Store(const FreePlayModeState& state) const;
    void StorePlace(); // stores how far the list is scrolled
    void TakeMode(GameMode mode);
    void SearchForAskedSong();
    void ShowCurrentSong(); // ends the search and scrolls to the current song

    FreePlaySetting ownRows;      // the list's own templates, for modes that have none
    bool isScrolledToTop = false; // the last touch on the open tab has led to the top of the list
    bool isSearching = false;
};
