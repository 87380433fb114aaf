/*
 * Checks the hub where a game mode is chosen: which modes are offered, locked or absent, and which
 * screen and mode a click leads to. Each test writes a hub scene as JSON with the screens it
 * wants, loads it and clicks its buttons. The hub remembers the last choice in the setting
 * "ModeSelect5subScene", so tests empty it when they need a hub with no screen open. A small
 * component on every screen notes the mode at the moment the screen opens.
 */
#include "core/PlayMode.h"
#include "core/text/TextTranslator.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/ui/Button.h"
#include "flow/RewardedAd.h"
#include "flow/loading/SceneLoading.h"
#include "menus/hub/ModeSelectController.h"
#include "songs/CurrentPlay.h"
#include "songs/LevelTest.h"
#include "songs/Weeks.h"

namespace {
// Stands on a screen and sees in which mode it opens.
class ModeWitness : public Component {
public:
    // Runs when the screen is activated, so a mode that is set only afterwards would be noticed as
    // wrong.
    void OnEnabled() override { seen = CurrentPlay::ins->gameMode(); }

    // Static, because every OpenHub builds new screens; it keeps its value until the next one
    // opens.
    inline static GameMode seen;
};

COMPONENT(ModeWitness, Component);
} // namespace

// A hub with a button for every game mode, of which only some can be played yet.
class HubTest : public LevelTest {
protected:
    // The translator and the loading screen are fetched while the real content is open; after that
    // the resources point to the test's own folder, where the scenes below are written.
    HubTest() {
        Resources::Open(CONTENT_FOLDER);
        TextTranslator::Instance();
        SceneLoading::Instance();
        Resources::Open(folder);
        // One song for each of two weeks. The week with index 0 belongs to Owl and the one with
        // index 1 to Badger, which the warning text and the ad test rely on.
        Start(R"({ "listSong": [{ "id": "a", "singer": "Owl", "weekId": "w0" },
            { "id": "b", "singer": "Badger", "weekId": "w1" }] })");
        Write("scenes/GameDownToUp.json", "{}");
        Write("Button.json", R"({ "Button": {}, "ButtonController": { "soundName": "" },
            "ModeButton": { "lockIcon": "Lock", "modeWarning": "/Warning" },
            "children": [{ "name": "Lock", "active": false }] })");
        // The function holds this fixture, so the destructor has to take it away again. Each event
        // is followed by a space, which the expected texts must contain.
        Analytics::service = [this](const std::string& event, int) { events += event + " "; };
    }

    ~HubTest() override { Analytics::service = nullptr; }

    // Takes the screens as names parted by spaces: "FreePlay StoryMode" becomes two quoted entries
    // in subScenes and two inactive objects. Every mode gets a button no matter which screens
    // exist, as hiding the useless ones is the hub's task.
    void OpenHub(const std::string& subScreens) {
        std::string screens, names;
        std::istringstream all(subScreens);
        for (std::string name; all >> name;) {
            names += Join(names.empty() ? "\"" : ", \"", name, '"');
            screens += Join(R"({ "name": ")", name, R"(", "active": false, "ModeWitness": {} }, )");
        }
        std::string buttons;
        for (const char* mode : MODES)
            buttons += Join(R"({ "name": "To )", mode, R"(", "use": "Button", "ModeButton": { "mode": ")", mode, R"(" } }, )");
        // The lists of screens and buttons both end in a comma; the Warning object after them
        // keeps the JSON valid.
        Write("scenes/ModeSelect5.json",
              Join(R"({ "ModeSelectController": { "subScenes": [)", names, R"(] }, "children": [)", screens, buttons,
                   R"({ "name": "Warning", "active": false, "SomethingWentWrong": { "txtContent": "Text" },
            "children": [{ "name": "Text", "Text": {} }] }] })"));
        // The file has been rewritten under the same name, so a copy loaded for an earlier hub has
        // to go first.
        Resources::Unload("scenes/ModeSelect5");
        Open("ModeSelect5");
        Step();
    }

    SceneObject& ButtonOf(const std::string& mode) { return *Scenes::Root()->Find("To " + mode); }

    void Click(const std::string& mode) { ButtonOf(mode).Get<Button>()->Click(); }

    // A button is in one of three states, and a hidden one appears in neither list. The names come
    // in the order of MODES, not in that of the hub's screens.
    std::string Offered(bool isLocked) {
        std::string found;
        for (const char* mode : MODES)
            if (SceneObject& button = ButtonOf(mode); button.IsActive() && button.Find("Lock")->IsActive() == isLocked)
                found += Join(found.empty() ? "" : " ", mode);
        return found;
    }

    // Also holds modes that no test expects to see, such as Food, so that a button shown by
    // mistake turns up in Offered.
    static constexpr const char* MODES[] = {
        "StoryMode",  "StoryModeNoteUp",   "FreePlay",      "FreePlayNoteUp",  "FreePlayLandscape", "FreePlayShottingGame",
        "TwoBopster", "PebblehopFreePlay", "CharacterTest", "CharacterTestV2", "Challenge",         "PracticeFreePlay",
        "Food"};
    std::string events;
};

TEST_F(HubTest, OffersWhatCanBePlayed) {
    OpenHub("FreePlay");
    // Without a story screen nobody could win the week that opens FreePlayNoteUp, so it isn't
    // locked. With one, both modes with rising notes are locked until the next week is open.
    EXPECT_EQ(Offered(false), "FreePlay FreePlayNoteUp PracticeFreePlay") << "no story that could open anything";
    OpenHub("FreePlay StoryMode");
    EXPECT_EQ(Offered(false), "StoryMode FreePlay PracticeFreePlay");
    EXPECT_EQ(Offered(true), "StoryModeNoteUp FreePlayNoteUp");

    Click("FreePlayNoteUp");
    EXPECT_FALSE(Scenes::Root()->Find("FreePlay")->IsActive());
    std::string told = Scenes::Root()->Find("Warning/Text")->Get<Text>()->text;
    // Compares only up to the first full stop. Owl is named because the week to beat is number 0,
    // his.
    EXPECT_EQ(told.substr(0, told.find('.')), "Beat Owl in the story to unlock this");
    Weeks::UnlockWeek(1, GameMode::StoryMode);
    OpenHub("FreePlay StoryMode");
    EXPECT_EQ(Offered(true), "");
    // This is global configuration, so it is set back to 0 below before the test goes on.
    GameConfig::NODE_UP_MODE_UNLOCK_WEEk = 1;
    level->SetGameMode(GameMode::CharacterTest); // this mode's list has no such week
    EXPECT_TRUE(ModeSelectController::ins->IsLocked(PlayMode::Of(GameMode::FreePlayNoteUp)));
    GameConfig::NODE_UP_MODE_UNLOCK_WEEk = 0;

    // Makes StoryModeNoteUp the last choice. Once the mode is switched off, the hub that opens
    // next must not follow that memory, so the story screen stays closed.
    Click("StoryModeNoteUp");
    Configure({{"ONOTEUP", "0"}}); // switches rising notes off
    EXPECT_EQ(Offered(false), "StoryMode FreePlay PracticeFreePlay") << "the new configuration has come while the hub is open";
    OpenHub("FreePlay StoryMode");
    EXPECT_EQ(Offered(false), "StoryMode FreePlay PracticeFreePlay");
    EXPECT_FALSE(Scenes::Root()->Find("StoryMode")->IsActive());
}

TEST_F(HubTest, EachWayToPlayHasItsScreenAndModeAndTheLastOneOpensAgain) {
    // Practice has a mode and an event of its own but shares the screen of free play, so the
    // screen alone can't tell the two apart.
    struct {
        const char *mode, *screen;
        GameMode played;
        const char* event;
    } const ways[] = {{"StoryMode", "StoryMode", GameMode::StoryMode, "StoryMode"},
                      {"FreePlay", "FreePlay", GameMode::FreePlay, "FreePlay"},
                      {"PracticeFreePlay", "FreePlay", GameMode::PracticeFreePlay, "PracticeFreePlay"}};

    for (auto& way : ways) {
        Settings::SetText("ModeSelect5subScene", "");
        OpenHub("FreePlay StoryMode");
        EXPECT_EQ(CurrentPlay::ins->gameMode(), GameMode::StoryMode);
        events.clear();
        Click(way.mode);
        EXPECT_EQ(events, Join("INavigationMenu:click:", way.event, " "));
        // The first pass looks right after the click, the second after the hub has been loaded
        // again and had to restore screen and mode from memory.
        for (bool isNew : {false, true}) {
            if (isNew) OpenHub("FreePlay StoryMode");
            EXPECT_EQ(CurrentPlay::ins->gameMode(), way.played) << way.mode;
            EXPECT_TRUE(Scenes::Root()->Find(way.screen)->IsActive()) << way.mode;
        }
    }

    Weeks::UnlockWeek(1, GameMode::StoryMode);
    Settings::SetText("ModeSelect5subScene", "");
    OpenHub("FreePlay StoryMode");
    Click("FreePlayNoteUp"); // this mode has the same screen as free play
    EXPECT_EQ(ModeWitness::seen, GameMode::FreePlayNoteUp);
    // The remembered screen must open in the mode last played, not fall back to plain free play.
    level->SetGameMode(GameMode::FreePlayNoteUp); // as if a song with rising notes had been played
    OpenHub("FreePlay StoryMode");
    EXPECT_EQ(ModeWitness::seen, GameMode::FreePlayNoteUp);

    Settings::SetText("ModeSelect5subScene", "");
    // The remembered screen has just been emptied, so only the link can open one. It also has to
    // replace the rising notes mode that is still set.
    ModeSelectController::link = {"FreePlay", ""}; // a banner leads there
    OpenHub("FreePlay StoryMode");
    EXPECT_EQ(ModeWitness::seen, GameMode::FreePlay);
}

TEST_F(HubTest, AWeekOfTheStoryIsOpenedForAnAdAndStarted) {
    // Replaces the ad by one that is earned at once and keeps the real function, which the last
    // line puts back. Show is shared, so tests that run later would otherwise get this one.
    auto network = std::exchange(RewardedAd::Show, []() -> RoutineOf<RewardedAd::Outcome> { co_return RewardedAd::EARNED; });
    OpenHub("StoryMode");
    level->currentWeek = 1;
    ModeSelectController::ins->OnClickStartStoryMode();
    // Leaves a second in which a wrongly started game would have come up.
    Step(60);
    EXPECT_EQ(Scenes::ActiveName(), "ModeSelect5") << "the week is locked";

    ModeSelectController::ins->OnClickTryWeekWithAds();
    // Stops as soon as the game is there; after 200 frames the check below fails instead of the
    // loop hanging.
    for (int i = 0; i < 200 && Scenes::ActiveName() != "Game"; i++) Step();
    EXPECT_EQ(Scenes::ActiveName(), "Game");
    EXPECT_EQ(Selected(), "b");
    EXPECT_TRUE(Weeks::IsWeekUnlocked(GameMode::StoryMode, 1));
    RewardedAd::Show = network;
}
