#pragma once
#include "engine/Component.h"
#include "menus/freeplay/FreePlaySetting.h"

class FreePlayTabHeaderControllerNew;
class ListSongController;

// Where a player has been in the list of one way to play.
struct FreePlayModeState {
    int lastTab = 1; // of ListSongController
    std::string lastId;
    int lastScrollIndex = 0; // the first row in sight

    void Describe(Fields& fields) { fields(FIELD(lastTab))(FIELD(lastId))(FIELD(lastScrollIndex)); }
};

// The screen of free play, which all ways to play a single song share. It opens in the mode that has been set, with the rows of
// that, and where the player has left it: after a song, and also the next day.
class FreePlayController : public Component {
public:
    Ref<ListSongController> listSongController;
    Ref<FreePlayTabHeaderControllerNew> tabHeaderController;
    std::vector<FreePlaySetting> freePlaySettings; // a mode without one uses that of free play
    Ref<SceneObject> choice;                       // what can be chosen beside the difficulty
    GameMode gameMode = GameMode::FreePlay;

    // Shows a view of the songs. That which is there already goes to its top, and from there to its end, unless it is forced.
    void SelectListSong(int tab, bool isForced = false, const std::string& id = {}, int scrollIndex = 0);
    void SearchSong(const std::string& text); // without one it is back where the search began
    void OnBackButtonClick();                 // out of the search, then out of the screen

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    FreePlayModeState GetModeState() const;
    void Keep(const FreePlayModeState& state) const;
    void KeepPlace();
    void TakeMode(GameMode mode);
    void ShowCurrentSong();

    FreePlaySetting ownRows; // what the list has for modes without any

    bool isScrolledToTop = false, isSearching = false;
};
