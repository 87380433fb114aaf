/*
 * Drives the testers' panel and the content check through the running game and reads the outcome
 * from the game's own state. The panel's tests switch debug mode on before a scene is loaded. The
 * content tests put altered entries in place before the checking scene is loaded, and the tests
 * that provoke trouble clear `errors` before they end.
 */
#include "battle/SongTest.h"
#include "core/GameClock.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "menus/testers/DataUnitTests.h"
#include "songs/CurrentPlay.h"

class TestersTest : public SongTest {
protected:
    // Looked up anew at each call, since a newly opened scene has another panel. An inactive panel
    // is found too, which the first check relies on.
    static SceneObject& Panel() { return *Scenes::Root()->Find("Testers"); }

    static std::string CheckContent() {
        Scenes::Load("DataUnitTests");
        for (int frame = 0; frame < 2; frame++) Engine::Step(0.01);
        return Scenes::Find<DataUnitTestResult>()->txtResult->text;
    }
};

TEST_F(TestersTest, ThePanelIsForTestersAndMovesTheSong) {
    Open(Bot());
    EXPECT_FALSE(Panel().IsActive());
    PlayerDataKeys::isDebugMode = true;
    Open(Bot());
    ASSERT_TRUE(Panel().IsActive());
    Play(24);
    Panel().Find("Door")->Get<Button>()->Click();
    Wait(0.5);
    SceneObject& sheet = *Panel().Find("Sheet/Panel");
    EXPECT_TRUE(sheet.Find("Buttons/NoteUp")->IsActive());
    // Whether a button shows depends on whether its scene exists, so the expectation holds with
    // and without these scenes.
    for (auto [button, scene] : {std::pair("Shooting", "ShottingGame"), {"TwoPlayers", "GameTwoBopster"}})
        EXPECT_EQ(sheet.Find(Join("Buttons/", button))->IsActive(), Scenes::Exists(scene)) << button;
    auto* bar = sheet.Find("Time/Bar")->Get<Slider>();
    EXPECT_NEAR(bar->value, 0.25, 0.1);
    float before = bar->value;
    Wait(1);
    EXPECT_GT(bar->value, before);
    bar->SetValue(0.75f);
    // The value is set by code, so no finger lets go of the bar: the release that moves the song
    // has to be raised by hand.
    bar->onReleased.Raise(bar->value);
    EXPECT_NEAR(GameController::THIS->musicController->GetCurrentTimePlay(), 32, 0.1);
    // Must come before the click on End, which finishes the play that takes this date. The day is
    // a Monday, 1 when Sunday counts as 0.
    GameClock::SetDebugNow(*DateTime::Parse("2026-06-01 12:00"));
    sheet.Find("Buttons/End")->Get<Button>()->Click();
    Wait(1);
    EXPECT_TRUE(DirectPlay::IsOver());
    EXPECT_EQ(DataTransaction::Instance()->matchRecorder->Date.DayOfWeek(), 1) << "the play has the testers' date";
}

TEST_F(TestersTest, BeforeTheFirstPlateThereIsNoSongToMove) {
    PlayerDataKeys::isDebugMode = true;
    CurrentPlay::ins->ChooseMode(GameMode::Food);
    Scenes::Load("GameFood");
    Wait(1);
    Panel().Find("Door")->Get<Button>()->Click();
    Wait(0.5);
    SceneObject& sheet = *Panel().Find("Sheet/Panel");
    auto* bar = sheet.Find("Time/Bar")->Get<Slider>();
    bar->SetValue(0.75f);
    bar->onReleased.Raise(bar->value);
    for (const char* command : {"dst 5", "DebugGameOver", "DebugEndGame", "DebugSkipToNextEvent", "DebugFreePlayGame"})
        Console::Run(command);
    Wait(1);
    EXPECT_EQ(Scenes::ActiveName(), "GameFood");
    EXPECT_EQ(GameController::THIS->gameState, GameController::PREPARING);
    errors.clear();
}

TEST_F(TestersTest, TheContentIsWholeOrWhatItLacksIsNamed) {
    EXPECT_EQ(CheckContent(), "All singers, songs and stages have what they need, and everything can be had.");
    AddContent("cast/heron.json", R"({ "name": "heron", "use": "chars/heron", "Character": null })");
    // The first check has already read this entry, so the loaded copy must go before the altered
    // one can be seen.
    Resources::Unload("cast/heron");
    EXPECT_NE(CheckContent().find("heron :: "), std::string::npos);
    errors.clear();
}

TEST_F(TestersTest, ASkillThatIsNotThereIsNamed) {
    AddContent(
        "characters/collections/boyfriends.json",
        R"({ "characterResources": [{ "id": "heron", "templateFolder": "cast", "skills": ["skills/Healing", "Healing"] }] })");
    EXPECT_NE(CheckContent().find("heron :: there is no such skill"), std::string::npos);
    errors.clear();
}
