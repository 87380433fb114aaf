/*
 * Plays through the song list of the hub: its tabs, search, scrolling, prices, the wardrobe above
 * it and the way into a song and back. The main fixture loads the hub and keeps plain pointers to
 * the list and its tabs, which hold only for that scene, so OpenHub has to run again after each
 * change of scene. Lists are compared as strings of song ids or tab names. A smaller fixture at
 * the end checks the making, pinning and selecting of tabs without opening the hub.
 */
#include "audio/AudioManager2.h"
#include "core/SceneNames.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/Language.h"
#include "core/ui/Sheet.h"
#include "engine/ui/InputField.h"
#include "menus/HomeTest.h"
#include "menus/freeplay/FreePlayController.h"
#include "menus/freeplay/FreePlayTabHeaderControllerNew.h"
#include "menus/select/SelectCharacterViewUI.h"
#include "menus/songs/ListSongController.h"
#include "songs/Catalogue.h"
#include "songs/CurrentPlay.h"
#include "songs/LevelTest.h"
#include "songs/Weeks.h"
#include <algorithm>

namespace {
// Free play as a player finds it in the hub.
class FreePlayTest : public HomeTest {
protected:
    // Fetches both pointers anew, since the ones from an earlier scene point to objects that are
    // gone. The list is closed when the hub opens for the first time, and `at` throws if there is
    // none at all.
    void OpenHub() {
        Open(SceneNames::SCENE_MODE_SELECT().c_str());
        list = Scenes::Root()->GetAllBelow<ListSongController>(true).at(0);
        tabs = Scenes::Root()->GetAllBelow<FreePlayTabHeaderControllerNew>(true).at(0);
    }

    void OpenFreePlay() {
        OpenHub();
        Follow(R"(tap "Free play")");
        Step(30);
    }

    static void EndEvent() { DateTime::SetClock(DateTime::Parse("2026-06-07 12:00")); } // moves the event's songs to free play

    bool IsOpen() const { return list->object->IsActiveInScene(); }

    std::string Songs() const {
        std::string ids;
        for (auto& song : list->listSongs) ids += Join(ids.empty() ? "" : " ", song->id);
        return ids;
    }

    // Takes what the tabs say, not the ids that Press wants: the mod "badger" reads "Bodo". Tabs
    // without text are left out.
    std::string Mods() const {
        std::string names;
        for (auto& tab : tabs->items) names += tab.text.empty() ? "" : Join(names.empty() ? "" : " ", tab.text);
        return names;
    }

    // The tab is scrolled into view first, as only visible cells can be touched. If there is no
    // such tab, `place` lies one past the end, no cell matches and the test fails with a message.
    void Press(int tab, const std::string& mod) {
        auto isMeant = [&](auto& item) { return item.type == tab && item.modId == mod; };
        int place = int(std::ranges::find_if(tabs->items, isMeant) - tabs->items.begin());
        tabs->scroller->JumpTo(place);
        for (auto& cell : tabs->scroller->VisibleCells())
            if (cell->dataIndex == place) return Tap(*cell->object);
        ADD_FAILURE() << "no tab " << tab << mod;
    }

    // Acts as if the game had been closed and started again: what is stored remains, while objects
    // are new. The LevelController has to be there before the hub opens, and `level` must follow
    // it, as the old one ended with the engine.
    void Restart() {
        Engine::Stop();
        Engine::Start(Engine::SIMULATED);
        level = (new SceneObject("LevelController", Scenes::KeptRoot()))->Add<LevelController>();
        Step(1);
        OpenHub();
    }

    ListSongController* list = nullptr;
    FreePlayTabHeaderControllerNew* tabs = nullptr;
};
} // namespace

TEST_F(FreePlayTest, TheWardrobeComesOverTheSongsAndLeadsBackToThem) {
    OpenFreePlay();
    auto* wardrobe = Scenes::Root()->GetBelow<SelectCharacterViewUI>(true)->object->GetAbove<Sheet>();
    Touched(Touch::BEGAN, *Scenes::FindObject("Looks"));
    Touched(Touch::ENDED, *Scenes::FindObject("Looks"));
    // In each of the 60 frames either the songs are still shown or the wardrobe has come to rest.
    // Hiding the songs while it is still moving would let the hub shine through.
    for (int frame = 0; frame < 60; frame++, Step(1)) ASSERT_TRUE(IsOpen() || wardrobe->IsAtRest()) << "the hub is seen";
    EXPECT_TRUE(wardrobe->IsOpen());
    EXPECT_FALSE(IsOpen());
    Follow("back");
    Step(30);
    EXPECT_FALSE(wardrobe->IsOpen());
    EXPECT_TRUE(IsOpen());
}

TEST_F(FreePlayTest, EachTabShowsItsSongs) {
    GameConfig::NUM_SONGS_NEW_IN_LIST = 3;
    // Set before the screen opens, so that the tab of favourites has a song to show.
    PlayerDataKeys::SetFavoriteSong(GameMode::FreePlay, "neon-canal", true);
    OpenFreePlay();
    const std::string badger = "rooftop-relay bin-lid-shuffle tin-roof-thunder",
                      heron = "night-bus-waltz neon-canal power-line-flight";

    const struct {
        int tab;
        std::string mod, songs;
    } cases[] = {{ListSongController::NEWS_SONGS, "", heron},
                 {ListSongController::FAVOURITE_SONGS, "", "neon-canal"},
                 {ListSongController::ALL_SONGS, "", "tutorial " + badger + " " + heron},
                 {ListSongController::MOD_SONGS, "badger", badger},
                 {ListSongController::MOD_SONGS, "heron", heron}};

    // The tutorial appears among all songs but under no mod, which is why that row is one longer
    // than the two mods together.
    for (auto& [tab, mod, songs] : cases) {
        Press(tab, mod);
        EXPECT_EQ(Songs(), songs) << tab << mod;
    }
    // The clock is moved before the hub is loaded again; the former event's songs then have a tab
    // of their own.
    EndEvent();
    OpenHub(); // also opens the screen that was open last
    EXPECT_EQ(Mods(), "Bodo Irma Kasimir") << "each singer has a tab";
    Press(ListSongController::MOD_SONGS, "market");
    EXPECT_EQ(Songs(), "paper-lanterns dumpling-steam last-one-sweeps");
}

TEST_F(FreePlayTest, ThePlaceInTheListIsThereAfterASongAndTheNextDay) {
    OpenFreePlay();
    SceneObject& ground = *list->scroller->object;
    Touched(Touch::BEGAN, ground);
    // The finger moves by 0.4 at a time, up to 2.0, and lifts at 2.4, so it is still moving when
    // it lets go. The steps afterwards let the list come to rest before its place is noted.
    for (int i = 1; i < 6; i++) Touched(Touch::MOVED, ground, {0, 0.4f * float(i)});
    Touched(Touch::ENDED, ground, {0, 2.4f});
    Step(120);
    int place = list->scroller->NearestToStart();
    EXPECT_GT(place, 0) << "the list has been thrown on";
    ASSERT_TRUE(IsOpen()) << "no song was touched";

    auto* row = static_cast<SongUI*>(list->scroller->VisibleCells()[1].Get());
    // Copied now, because the row is gone once the game's scene has loaded.
    std::string song = row->info.song->id;
    Tap(*Scenes::Root()->Find("Hud/FreePlay/Panel/Choices/Difficulty"));
    Tap(*row->object->Find("Open/Play"));
    ASSERT_EQ(SceneAfter("ModeSelect5"), "Game");
    Step(60);
    // An expired weak pointer proves that nobody holds the menu's music any longer, not merely
    // that it is silent.
    EXPECT_TRUE(AudioManager2::Instance()->menuMusicClip.expired()) << "a song needs its memory";
    EXPECT_EQ(level->GetCurrentSong()->id, song);
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::hard);
    CurrentPlay::ins->ChooseMode(GameMode::FreePlayNoteUp); // as if the song had been played with rising notes
    // Both ways back must open the list by itself and at its old place, even though the mode was
    // changed in between. The restart comes second and so also shows that the place is stored, not
    // just remembered.
    for (auto& back : {std::function([this] { OpenHub(); }), std::function([this] { Restart(); })}) {
        back();
        EXPECT_TRUE(IsOpen());
        EXPECT_EQ(list->scroller->NearestToStart(), place);
    }
    // Leaving with "back" ends the opening by itself but keeps the place, which counts again when
    // the list is next opened by hand.
    Follow("back");
    Step(20);
    EXPECT_FALSE(IsOpen());
    OpenHub();
    EXPECT_FALSE(IsOpen()) << "whoever has left the list wants to be elsewhere";
    Follow(R"(tap "Free play")");
    EXPECT_EQ(list->scroller->NearestToStart(), place);
}

TEST_F(FreePlayTest, ATouchAnywhereOnARowPlaysItsSongOrAsksForItsPrice) {
    // Must come before the list opens, so that last-one-sweeps is in it, at its end.
    EndEvent();
    PlayerDataKeys::SetPlayerCoin(500);
    OpenFreePlay();
    // The list begins with the tutorial, three songs of the badger and night-bus-waltz, so
    // neon-canal has index 5.
    list->scroller->JumpTo(5);
    // The second button declines, so the 500 coins stay.
    Follow("tap \"Neon Canal\"\ntap Buttons/Second");
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 500);
    Press(ListSongController::ALL_SONGS, "");
    Press(ListSongController::ALL_SONGS, ""); // a second press on the tab leads to the list's other end
    // Sets the very end, so that the last visible cell is the last song whatever the tab's press
    // has done.
    list->scroller->SetPosition({0, 1});
    Step(2);
    // The button that leads to the top has to be there, because the loop below proves that
    // nothing, this button included, covers those of the last row.
    ASSERT_TRUE(list->btnGoToTop->IsActive());
    SceneObject& last = *list->scroller->VisibleCells().back()->object;
    for (const char* part : {"Open/Sides/One", "Open/Sides/Two", "Open/Options", "Open/Play"}) {
        const SceneObject& button = *last.Find(part);
        EXPECT_TRUE(Control::IsReachable(button, Canvas::ToPixels() * button.WorldAt())) << part;
    }
    // The star marks the song and must not start it, as the row is used once more for the touch on
    // its disc.
    Tap(*last.Find("Star"));
    EXPECT_TRUE(PlayerDataKeys::IsFavoriteSong(GameMode::FreePlay, "last-one-sweeps"));
    Tap(*last.Find("Disc"));
    Follow("wait Pause");
    EXPECT_EQ(level->GetCurrentSong()->id, "last-one-sweeps");
}

TEST_F(FreePlayTest, ASearchFindsSongsAndLeadsBack) {
    OpenFreePlay();
    // Away from the top, so that coming back to the same place proves something.
    list->ScrollToBottom();
    int place = list->scroller->NearestToStart();
    std::string all = Songs();
    Follow("tap FreePlay/Head/Search");
    // The word is found inside names as well, as in tin-roof-thunder. The tabs shrink along with
    // the list to the mods that still have a song.
    tabs->searchInputField->SetValue("roof");
    EXPECT_EQ(Songs(), "rooftop-relay tin-roof-thunder");
    EXPECT_EQ(Mods(), "Bodo");
    tabs->searchInputField->SetValue("roofs");
    EXPECT_EQ(Songs() + Mods(), "");
    Language::SetCurrent(8);
    tabs->searchInputField->SetValue("ирма");
    EXPECT_EQ(Songs(), "night-bus-waltz neon-canal power-line-flight") << "a singer's name is found as the row has written it";
    Language::SetCurrent(Language::ENGLISH);
    Follow("+0 back\n+0.5 back"); // the keyboard, then the search
    EXPECT_TRUE(IsOpen());
    EXPECT_EQ(Songs(), all);
    EXPECT_EQ(list->scroller->NearestToStart(), place);
    EXPECT_EQ(Mods(), "Bodo Irma") << "the tutorial alone is no mod";

    // Finds one song, so the first row is certain. After playing it the search is gone, and the
    // whole list is scrolled so that this song is in view.
    tabs->SearchFor("flight");
    Tap(*list->scroller->VisibleCells()[0]->object->Find("Open/Play"));
    EXPECT_EQ(SceneAfter("ModeSelect5"), "Game");
    OpenHub();
    EXPECT_EQ(Songs(), all);
    EXPECT_EQ(static_cast<SongUI*>(list->scroller->VisibleCells().back().Get())->info.song->id, "power-line-flight");

    // The key is the scene's name with "subScene" after it, and the value is "search_" followed by
    // the words to look for. The hub uses it up on opening, so the second OpenHub shows all songs
    // again.
    Settings::SetText(SceneNames::SCENE_MODE_SELECT() + "subScene", "search_Neon"); // somebody has asked for a song
    OpenHub();
    EXPECT_EQ(Songs(), "neon-canal");
    OpenHub();
    EXPECT_EQ(Songs(), all) << "a song is searched for once";
}

TEST_F(FreePlayTest, ChanceTakesAnOpenSongAndAsksBeforeItBuysOne) {
    for (const char* song : {"bin-lid-shuffle", "night-bus-waltz"}) {
        level->GetSong(song)->unlockType = UnlockType::BY_COIN;
        level->GetSong(song)->NumCoinUnlockRuntime = 60;
    }
    // Locks the rest, so that the last case has one possible result although chance decides.
    GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 2; // ads that each of the other songs costs

    // The order matters, as the third case buys the song and the later ones find it open. With a
    // price of 60, 59 coins are one too few, while 70 leave 10.
    struct {
        const char *search, *touches; // touches: what the player touches after the dice
        int coins;
        const char* played; // null: no song is played
    } const cases[] = {{"bin-lid", "", 59, nullptr},
                       {"bin-lid", "tap Buttons/Second", 70, nullptr},
                       {"bin-lid", "tap Buttons/First", 70, "bin-lid-shuffle"},
                       {"bin-lid", "", 10, "bin-lid-shuffle"}, // the song is open now
                       {"", "", 100, "bin-lid-shuffle"}};      // of all songs, chance takes an open one

    for (auto& [search, touches, coins, played] : cases) {
        SCOPED_TRACE(Join(search, " with ", coins, " coins, ", touches));
        PlayerDataKeys::SetPlayerCoin(coins);
        OpenHub();
        // After a song the hub opens the list by itself; otherwise it has to be tapped.
        if (!IsOpen()) Follow(R"(tap "Free play")");
        list->OnSearchSong(search);
        Follow("tap Head/Any");
        // Checked before the touches, so the dice alone may not take coins.
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins);
        Follow(touches);
        ASSERT_EQ(SceneAfter("ModeSelect5"), played ? "Game" : "ModeSelect5");
        // Compared as a string_view, since == on two char pointers would compare addresses and not
        // text.
        bool isBought = std::string_view(touches) == "tap Buttons/First";
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), isBought ? coins - 60 : coins);
        if (played) EXPECT_EQ(level->GetCurrentSong()->id, played);
    }
    // One purchase in five passes, so playing the song again must not enter it a second time.
    EXPECT_EQ(PlayerDataKeys::getListLastSongsUnlock(), std::vector<std::string>{"bin-lid-shuffle"});
}

TEST_F(FreePlayTest, AWayToPlayHasItsOwnRows) {
    OpenHub();
    auto* screen = Scenes::Root()->GetAllBelow<FreePlayController>(true).at(0);
    // Kept now, because the list's songPrefab is replaced as soon as a mode with its own rows
    // opens.
    Ref<SongUI> usual = list->songPrefab, own = list->songAdsPrefab;
    screen->freePlaySettings.resize(1);
    screen->freePlaySettings[0].gameMode = GameMode::FreePlayNoteUp;
    screen->freePlaySettings[0].songTemplate = own;
    // The note-up mode comes first, so that plain free play, which has no settings of its own
    // here, must bring the usual row back.
    for (auto& [mode, row] : {std::pair(GameMode::FreePlayNoteUp, own), {GameMode::FreePlay, usual}}) {
        level->SetGameMode(mode);
        // The mode is set before the sheet is shown, as the list takes it over on opening. The
        // "back" at the end closes the sheet, so that the next pass opens it anew.
        screen->object->GetAbove<Sheet>()->object->SetActive(true);
        Step(15);
        EXPECT_EQ(list->gameMode, mode);
        EXPECT_EQ(list->songPrefab, row) << NameOf(mode);
        Follow("back");
        Step(20);
    }
}

TEST_F(FreePlayTest, NoAdIsSoldForHelpThatTheWayToPlayLacks) {
    using enum GameMode;
    GameConfig::CUSTOM_SONG_OPTION_ENABLE = 1;
    OpenHub();
    auto* screen = Scenes::Root()->GetAllBelow<FreePlayController>(true).at(0);
    // Plain free play stands between and after the modes that lack something, so help hidden for
    // one of them must come back.
    for (auto& [mode, help] : {std::pair(PebblehopFreePlay, "Health Speed "),
                               {FreePlay, "Health GhostTap LuckyStar Speed "},
                               {FreePlayShottingGame, "Health LuckyStar Speed "},
                               {FreePlay, "Health GhostTap LuckyStar Speed "}}) {
        level->SetGameMode(mode);
        screen->object->GetAbove<Sheet>()->object->SetActive(true);
        Step(30);
        Tap(*list->scroller->VisibleCells()[0]->object->Find("Open/Options"));
        std::string offered;
        for (auto& item : Scenes::FindObject("Boosts")->Find("Items")->Children())
            if (item->IsActiveInScene()) offered += item->name + " ";
        EXPECT_EQ(offered, help) << NameOf(mode);
        // The first "back" closes the boosts and the second the list.
        Follow("back\n+1 back");
        Step(20);
    }
}

TEST_F(FreePlayTest, ACatalogueOfAnyLengthHasTheSameFewRows) {
    // Works on its own SongData, so that the added songs do not end up in the catalogue in use.
    auto catalogue = std::make_shared<SongData>(*Catalogue::ins->songData);
    while (catalogue->listSong.size() < 2000) {
        // Goes round the first seven songs. Each is copied before its id changes, since a SongRef
        // would otherwise rename the original, and the list's length as a suffix keeps the ids
        // apart.
        SongRef song = catalogue->listSong[catalogue->listSong.size() % 7]->Copy();
        song->id += Join("-", catalogue->listSong.size());
        catalogue->listSong.push_back(song);
    }
    catalogue->eventDataMasters.clear(); // else some songs would be missing
    level->PrepareListSong(catalogue);
    OpenFreePlay();
    ASSERT_EQ(list->listSongs.size(), 2000u);
    VirtualList& scroller = *list->scroller;
    // 51 positions from 0 to exactly 1, with a step after each so that the rows can follow.
    for (int i = 0; i <= 50; i++) {
        scroller.SetPosition({0, float(i) / 50});
        Step(1);
    }
    EXPECT_EQ(scroller.VisibleCells().back()->dataIndex, 1999);
    // Fewer than ten objects for 2000 songs after scrolling through them all: rows are used again
    // and do not pile up.
    EXPECT_LT(scroller.content->Children().size(), 10u);
}

namespace {
class FreePlayTabsTest : public LevelTest {
protected:
    // A tab shows its mod's id or, without one, the number of its type; "+" stands for pinned and
    // "|" for a separator. The tab with the player's details is left out.
    static std::string Told(const FreePlayTabs::List& tabs) { // "(card) 1 5 2 | +rain | rain sun"; the selected ones have a *
        std::string told;
        for (auto& tab : tabs) {
            if (tab.type == FreePlayTabs::TAB_PLAYER_INFO) continue;
            std::string name = tab.type == FreePlayTabs::TAB_SEPARATE ? "|" : tab.modId.empty() ? Join(tab.type) : tab.modId;
            told += Join(told.empty() ? "" : " ", tab.isPinned ? "+" : "", name, tab.active ? "*" : "");
        }
        return told;
    }

    static std::string TabsOf(GameMode mode) { return Told(FreePlayTabs::Make(mode)); }
};
} // namespace

TEST_F(FreePlayTabsTest, PinnedModsComeFirstInEachMode) {
    Start(Catalogue("week0: tutorial; rain: a b; sun: c; rain2: d; wind: e"));
    EXPECT_EQ(TabsOf(GameMode::FreePlay), "1 5 2 | | rain sun rain2 wind") << "a tutorial alone is no mod";
    FreePlayTabs::List tabs = FreePlayTabs::Make(GameMode::FreePlay);
    // The sun is pinned, released and pinned again, so it ends up behind the wind and the rain:
    // pins keep the order in which they were last set.
    for (const char* mod : {"sun", "wind", "sun", "rain", "sun"}) FreePlayTabs::TogglePin(tabs, GameMode::FreePlay, mod);
    FreePlayTabs::Select(tabs, ListSongController::MOD_SONGS, "sun");
    // A pinned mod stands in both parts, and selecting it marks both places.
    EXPECT_EQ(Told(tabs), "1 5 2 | +wind +rain +sun* | rain sun* rain2 wind");
    // Built afresh from what is stored: the pins are there, the selection is not.
    EXPECT_EQ(TabsOf(GameMode::FreePlay), "1 5 2 | +wind +rain +sun | rain sun rain2 wind") << "also the next day";
    // Pins belong to one mode, so the other has none.
    EXPECT_EQ(TabsOf(GameMode::FreePlayNoteUp), "1 5 2 | | rain sun rain2 wind");
    // The pinned part keeps the order of the pins, while the rest follows the order asked for. The
    // second "sun" is dropped, and rain, though pinned, is missing because it was not asked for.
    EXPECT_EQ(Told(FreePlayTabs::OfMods(tabs, {"sun", "wind", "sun"})), "+wind +sun* sun* wind");

    // Weeks count from 0, so 2 is the sun, after week0 and rain. Practice then offers this mod
    // alone.
    Weeks::UnlockWeek(2, GameMode::StoryMode);
    EXPECT_EQ(TabsOf(GameMode::PracticeFreePlay), "1 2 | | sun") << "what the story has opened";
}
