/*
 * Drives the settings screen by taps and row steps, and compares what the rows display with what
 * the settings behind them hold. The fixture opens the screen before a test body starts, so tests
 * that then alter the configuration, the device list or a callback call Reopen to let the rows
 * catch up. Row finds a setting by its object name, and Change, ValueOf and ValueAfter build on
 * it. The last test uses the song fixture instead and lays the same screen over a paused battle.
 */
#include "menus/settings/SettingScreen.h"
#include "audio/AudioManager2.h"
#include "battle/SongTest.h"
#include "battle/notes/TapAreaController.h"
#include "core/SettingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/Language.h"
#include "core/ui/ButtonController.h"
#include "core/ui/CommonPopup.h"
#include "engine/platform/Analytics.h"
#include "engine/platform/BluetoothAudioDetector.h"
#include "engine/platform/FramePacer.h"
#include "engine/platform/Haptics.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "menus/HomeTest.h"
#include "menus/settings/SettingRow.h"
#include <fstream>

namespace {
// The settings as the start screen opens them.
class SettingScreenTest : public HomeTest {
protected:
    using S = SettingController;

    SettingScreenTest() { Tap("Settings"); }

    // These statics outlive the fixture, so they are put back here. The service matters most: the
    // delay test installs a lambda that refers to a local string, which is gone once the test body
    // has returned.
    ~SettingScreenTest() override {
        Analytics::service = nullptr;
        Haptics::mediumImpact = nullptr;
        Language::SetCurrent(Language::ENGLISH);
    }

    static SceneObject& Row(const char* setting) {
        return *Scenes::FindObject("SettingScreen")->Find(Join("Panel/Scroll/Content/", setting));
    }

    // Calls the row's component directly instead of sending a touch, so it also works for rows
    // that are scrolled out of sight. A negative number steps backwards.
    static void Change(const char* setting, int by = 1) { Row(setting).Get<SettingRow>()->Change(by); }

    static std::string ValueOf(const char* setting) { return TextOf(Row(setting), "Value"); }

    // No frame passes between the change and the reading, so the row has to rewrite its label
    // within Change itself.
    static std::string ValueAfter(const char* setting, int by) {
        Change(setting, by);
        return ValueOf(setting);
    }

    static void Reopen() {
        Tap("Close");
        Tap("Settings");
    }
};
} // namespace

TEST_F(SettingScreenTest, ATapChangesASettingAtOnceAndItStays) {
    AudioManager2::sfxVolume.Set(0.9f);
    Tap(Row("SFX"));
    EXPECT_FALSE(S::isSfxOn());
    EXPECT_EQ(AudioManager2::sfxVolume(), 0);
    // Switching the effects on again gives 0.5 and not the 0.9 from before: the earlier volume
    // isn't remembered.
    Tap(Row("SFX"));
    EXPECT_EQ(AudioManager2::sfxVolume(), 0.5f);

    Tap(*Row("Volume").Find("Previous"));
    EXPECT_EQ(S::CurrentVolume(), 0.9f);
    // Twelve steps down are more than the scale has, and the surplus ones must be lost. If they
    // were counted below zero, the single step up wouldn't end at level 1.
    for (int i = 0; i < 12; i++) Change("Volume", -1);
    Change("Volume", 1);
    EXPECT_EQ(S::VolumeLevel(), 1);
    Reopen();
    EXPECT_TRUE(Row("Volume").Find("Value/1")->IsActive());
    EXPECT_FALSE(Row("Volume").Find("Value/2")->IsActive());
}

TEST_F(SettingScreenTest, ValuesStayWithinTheirLimitsOrBeginAgain) {
    // A step is 10 ms, so 995 would become 1005 and is cut to the limit of 1000.
    S::SetTimeNoteDelay(995, "");
    EXPECT_EQ(ValueAfter("DelayTime", 1), "1000ms");
    S::FPS.Set(120); // not among those of this screen
    // A step forward from an unlisted rate lands on 30, and a step back from 30 goes round to 60.
    // The frame pacer gets the new rate at once.
    EXPECT_EQ(ValueAfter("FPS", 1), "30");
    EXPECT_EQ(FramePacer::targetRate, 30);
    EXPECT_EQ(ValueAfter("FPS", -1), "60");
    EXPECT_EQ(ValueAfter("CommonMapZoom", 1), "1.1");
    S::CommonMapZoom.Set(0);
    EXPECT_EQ(ValueAfter("CommonMapZoom", -1), "0.0");
    // 9.95 and 0.55 stand so close to the limits of 10 and 0.5 that a full step would pass them,
    // so the results stop at the limits.
    S::PlayerSensitivity.Set(9.95f);
    EXPECT_EQ(ValueAfter("PebblehopPlayerSensitivity", 1), "10.0");
    S::PlayerSensitivity.Set(0.55f);
    EXPECT_EQ(ValueAfter("PebblehopPlayerSensitivity", -1), "0.5");
    EXPECT_EQ(ValueAfter("Quality", 1), "Low"); // after the highest
    EXPECT_EQ(S::Quality(), 0);

    // Without a place of the player's own, a step forward from High begins again at Low. Once the
    // own place of 0.3 exists it comes after High: a step back from 30% gives High, and a step
    // forward gives 30% again.
    EXPECT_EQ(ValueAfter("TapAreaPosition", 1), "High");
    EXPECT_EQ(ValueAfter("TapAreaPosition", 1), "Low");
    Scenes::FindObject("SettingScreen")->Get<SettingScreen>()->OnUpdateCustomTapAreaPosition(0.3f);
    EXPECT_EQ(ValueOf("TapAreaPosition"), "30%");
    EXPECT_EQ(ValueAfter("TapAreaPosition", -1), "High");
    EXPECT_EQ(ValueAfter("TapAreaPosition", 1), "30%");
    // The chosen place is taken away while it is selected, and the row has to fall back to Medium.
    S::SetCustomTapAreaPosition(S::NO_POSITION);
    Reopen();
    EXPECT_EQ(ValueOf("TapAreaPosition"), "Medium");
}

TEST_F(SettingScreenTest, ArrowsStandWhereThePlayerHasSeenThem) {
    // Opens the tap area view, drags one finger through the heights and leaves with Done. The
    // phase is found by comparing with the first height, so repeating that height later in the
    // list would begin a second touch. An empty list sends no touch at all, which tests leaving
    // without a move.
    auto look = [](std::initializer_list<float> heights) { // pixels from the upper edge
        Scenes::FindObject("Scroll")->Get<ScrollView>()->Reveal(Row("OwnTapArea"));
        Step(1);
        Tap(Row("OwnTapArea"));
        for (float y : heights) {
            Input::Put({0, y == *heights.begin() ? Touch::BEGAN : Touch::MOVED, {270, y}, 0});
            Step(1);
        }
        if (heights.size()) Input::Put({0, Touch::ENDED, {270, *(heights.end() - 1)}, 0});
        Step(1);
        Tap("Done");
    };
    look({});
    EXPECT_EQ(ValueOf("TapAreaPosition"), "Medium");
    look({760, 720});
    EXPECT_EQ(ValueOf("TapAreaPosition"), "25%");
    EXPECT_FLOAT_EQ(S::TapAreaPosition(), -2.5f);
    S::TapAreaPositionSetting.Set(0); // he sees his own place all the same, and says OK
    Screen::Resize(375, 667);
    // Done without a drag has to give the same height again, although the window now has another
    // size. A height kept in pixels would come out differently.
    look({});
    EXPECT_FLOAT_EQ(S::TapAreaPosition(), -2.5f) << "the arrows stay in another window";
}

TEST_F(SettingScreenTest, TheDelayIsKeptForEachSoundOutput) {
    std::string told;
    // Keeps the event name from its last colon on, followed by the value, as in ":bluetooth 410".
    // An event without a colon would make substr throw.
    Analytics::service = [&](const std::string& event, int value) { told = Join(event.substr(event.rfind(':')), " ", value); };
    BluetoothAudioDetector::deviceList = folder / "devices";
    // Each call replaces the whole list by one device. The temporary stream closes at the end of
    // the statement, so the file is complete before the screen reads it.
    auto connect = [](const char* device) { std::ofstream(BluetoothAudioDetector::deviceList) << "N: Name=" << device << "\n"; };

    // A device that has nothing to do with sound must not pass for a Bluetooth output.
    connect("\"Power Button\"");
    Reopen();
    EXPECT_EQ(ValueOf("AudioOutput") + ValueOf("DelayTime"), "Speaker0ms");
    connect("\"Garage 300 (AVRCP)\"");
    Reopen();
    EXPECT_EQ(ValueOf("AudioOutput") + ValueOf("DelayTime"), "Bluetooth400ms");
    EXPECT_EQ(ValueAfter("DelayTime", 1), "410ms");
    Tap("Close");
    EXPECT_EQ(told, ":bluetooth 410");
    Tap("Settings");
    // The other output brings its own delay of 0 ms, so the 410 set for Bluetooth isn't carried
    // over. From there the delay may also go below zero.
    Change("AudioOutput");
    EXPECT_EQ(ValueOf("DelayTime"), "0ms");
    EXPECT_EQ(ValueAfter("DelayTime", -1), "-10ms");
    Tap("Close");
    EXPECT_EQ(told, ":device -10");
}

TEST_F(SettingScreenTest, OnlySettingsThatMakeADifferenceAreShown) {
    GameConfig::CUSTOM_TAP_AREA_POSITION_ENABLE = 0;
    Reopen();
    for (const char* row : {"CurrentMapZoom", "Vibration", "OwnTapArea"}) EXPECT_FALSE(Row(row).IsActive()) << row;
    for (const char* row : {"GunSFX", "PebblehopPlayerSensitivity"}) EXPECT_TRUE(Row(row).IsActive()) << row;
    // A callback that does nothing is enough for the row to appear at the next opening.
    Haptics::mediumImpact = [] {};
    Reopen();
    EXPECT_TRUE(Row("Vibration").IsActive());
}

TEST_F(SettingScreenTest, AnotherLanguageIsSeenEverywhere) {
    EXPECT_EQ(ValueAfter("Language", -1), "Deutsch");
    EXPECT_EQ(TextOf(Row("Music"), "Label"), "Musik");
    EXPECT_EQ(ValueOf("TapAreaPosition"), "Mittel");
    // The start screen lies underneath and keeps its old text until the settings are closed, while
    // the labels of the settings themselves change at once.
    EXPECT_EQ(TextOf(*Scenes::FindObject("Start"), "Label"), "Tap to start");
    Tap("Close");
    EXPECT_EQ(TextOf(*Scenes::FindObject("Start"), "Label"), "Tippen und los");

    Open("ModeSelect5");
    EXPECT_EQ(TextOf(*Scenes::FindObject("MusicPlayer"), "Panel/Song"), "Musik");
    Tap("Settings");
    Row("Language").Find("Value")->Get<Button>()->Click(); // below the fold
    Step(30);
    Follow("tap \"Español\"\ntap Languages/Panel/Close");
    Step(30);
    EXPECT_EQ(ValueOf("Language"), "Español");
    Follow("tap SettingScreen/Panel/Close");
    Step(30);
    EXPECT_EQ(TextOf(*Scenes::FindObject("MusicPlayer"), "Panel/Song"), "Música") << "texts that code writes are translated, too";
}

TEST_F(SettingScreenTest, FiveTapsOnTheVersionOpenTheDebugMode) {
    auto* scroll = Scenes::FindObject("Scroll")->Get<ScrollView>();
    // Real taps need the row in view, so the list is scrolled first and a frame passes before the
    // first tap.
    scroll->SetPosition({0, 1});
    Step(1);
    for (int i = 0; i < 4; i++) Tap(Row("Version"));
    EXPECT_FALSE(PlayerDataKeys::isDebugMode);
    Tap(Row("Version"));
    EXPECT_TRUE(PlayerDataKeys::isDebugMode);
    Step(300);
    EXPECT_FALSE(Scenes::FindObject("SettingScreen")->IsActive()) << "debug mode leads back to the start screen";
}

TEST_F(SettingScreenTest, ThePlayerStartsAllOverOnceHeHasSaidYes) {
    for (bool isSure : {false, true}) {
        Scenes::FindObject("Content")->Find("Reset")->Get<ButtonController>()->Act();
        Step(30);
        // The answer serves as the index: button 0 declines and button 1 confirms. Declining comes
        // first, so the flag is seen as false before anything has set it.
        Tap(*CommonPopup::ins()->buttons[isSure]->object);
        EXPECT_EQ(Engine::IsRestartingWithoutData(), isSure);
    }
}

TEST_F(SongTest, SettingsChangedInAPauseHoldForTheRestOfTheSong) {
    Open(Nobody);
    Play(21);
    auto& game = *GameController::THIS;
    game.PauseGame();
    SceneObject* screen = Resources::Spawn("SettingScreen", Scenes::FindObject("Hud"));
    Engine::Step(0.02);
    auto change = [&](const char* setting, int by) {
        screen->Find(Join("Panel/Scroll/Content/", setting))->Get<SettingRow>()->Change(by);
    };
    double delay = game.clock.delay;
    float line = game.sides[0].row->object->at.y;
    change("DelayTime", 1);
    change("TapAreaPosition", 1);
    // The song stands still for this second of frames, yet the line has to travel to its new
    // place.
    for (int i = 0; i < 60; i++) Engine::Step(1. / 60);
    EXPECT_GT(game.sides[0].row->object->at.y, line + 0.5f) << "the line moves at once";
    screen->SetActive(false);
    game.ResumeGame();
    // One step of 10 ms is 0.01 in the clock's seconds, and it must still hold after the game has
    // resumed.
    EXPECT_NEAR(game.clock.delay, delay + 0.01, 1e-6);
}
