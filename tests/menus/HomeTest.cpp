#include "menus/HomeTest.h"
#include "audio/SettingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/CommonPopup.h"
#include "engine/Time.h"
#include "engine/ui/VirtualList.h"

TEST_F(HomeTest, TheSetListLeadsIntoEachSongAtTheChosenDifficulty) {
    PlayerDataKeys::SaveHighScore(GameMode::FreePlay, "rooftop-relay", 12480);
    Tap("Songs");
    auto* list = Scenes::Root()->GetBelow<VirtualList>();
    ASSERT_TRUE(list);
    auto& rows = list->VisibleCells();
    ASSERT_GT(rows.size(), 4u);
    EXPECT_EQ(TextOf(*rows[3]->object, "Info"), "Badger  ·  128 BPM  ·  best 12,480");

    Tap("Hell");
    Tap(*rows[3]->object);
    for (int i = 0; i < 600 && Scenes::ActiveName() == "Home"; i++) Step(1);
    EXPECT_EQ(Scenes::ActiveName(), "Game");
    EXPECT_EQ(level->GetCurrentSong()->id, "rooftop-relay");
    EXPECT_EQ(level->gameDifficultMode, DifficultMode::hell);
}

// With touches alone, from the start screen through a lost song and back.
TEST_F(HomeTest, APlayerFindsHisWayThroughASong) {
    Follow(R"(
        tap "Set list"
        tap "Easy"
        tap "Rooftop Relay"
        tap Pause
        wait PauseMenu)");
    EXPECT_EQ(Time::scale, 0);
    Follow(R"(
        tap "Settings"
        tap SettingScreen/Music
        tap SettingScreen/Close)");
    EXPECT_FALSE(SettingController::isBgMusicOn());
    Follow(R"(
        tap "Continue"
        tap SongRecord/Again
        tap Pause
        tap "Continue")");
    EXPECT_FALSE(Scenes::FindObject("SongRecord"));
    Follow(R"(
        tap SongRecord/Home
        wait "Set list")");
    EXPECT_EQ(Scenes::ActiveName(), "Home");
}

TEST_F(HomeTest, TheBackKeyLeadsOutStepByStep) {
    Follow(R"(
        tap "Set list"
        tap "Rooftop Relay"
        wait Pause
        +3 back
        tap "Settings"
        +1 back
        wait "Continue")");
    EXPECT_FALSE(Scenes::FindObject("SettingScreen")->IsActive());
    EXPECT_EQ(Time::scale, 0);
    Follow("back");
    Step(20);
    EXPECT_EQ(Time::scale, 1);
    Follow(R"(
        back
        tap PauseMenu/Home
        wait "Set list"
        +1 back
        wait "Leave the game?"
        +1 back)");
    Step(20);
    EXPECT_FALSE(CommonPopup::ins()->IsOpen()) << "he stays";
    Follow(R"(
        back
        tap "Yes")");
    Step(1);
    EXPECT_TRUE(Engine::IsQuitting());
}

TEST_F(HomeTest, TheSetListIsThrownAboutAndCloses) {
    Tap("Songs");
    auto* list = Scenes::Root()->GetBelow<VirtualList>();
    ASSERT_TRUE(list);
    EXPECT_EQ(list->FirstVisible(), 0);
    SceneObject& ground = *list->object;
    Touched(Touch::BEGAN, ground);
    for (int i = 1; i < 6; i++) Touched(Touch::MOVED, ground, {0, 0.4f * float(i)});
    Touched(Touch::ENDED, ground, {0, 2.4f});
    Step(120);
    EXPECT_GT(list->FirstVisible(), 0);
    EXPECT_EQ(list->VisibleCells().back()->dataIndex, int(level->listSong.size() + level->weeksInfo.size()) - 1);
    EXPECT_EQ(Scenes::ActiveName(), "Home") << "no song was tapped";
    Tap("Close");
    EXPECT_FALSE(Scenes::FindObject("SetList")->IsActive());
}
