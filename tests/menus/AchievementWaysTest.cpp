/*
 * Follows the way from an achievement in the hub's list to the screen where it can be earned. The
 * test touches achievements by their titles and looks which part of the Hud is active afterwards:
 * a warning, a game mode or the achievement center.
 */
#include "core/SceneNames.h"
#include "core/storage/AchievementStorage.h"
#include "menus/HomeTest.h"
#include "songs/Weeks.h"

using AchievementWaysTest = HomeTest;

TEST_F(AchievementWaysTest, AnOpenAchievementLeadsToWhereItIsEarned) {
    auto touch = [](const char* achievement) {
        // Emptied before the hub opens, so that the screen of an earlier touch isn't taken up
        // again.
        Settings::SetText("ModeSelect5subScene", "");
        Open(SceneNames::SCENE_MODE_SELECT().c_str());
        Step(60);
        Follow(Join("tap Hud/Achievements\n+1 tap \"", achievement, "\"\n").c_str());
        Step(60);
    };
    auto isShown = [](const char* object) { return Scenes::Root()->Find(Join("Hud/", object))->IsActiveInScene(); };

    touch("The wrong way up"); // this achievement needs rising notes, which the story unlocks
    EXPECT_TRUE(isShown("Warning"));
    EXPECT_FALSE(isShown("AchievementCenter") || isShown("FreePlay"));
    Weeks::UnlockWeek(2, GameMode::StoryMode);
    touch("The wrong way up");
    EXPECT_TRUE(isShown("FreePlay"));
    touch("The roof is yours");
    EXPECT_TRUE(isShown("StoryMode"));
    EXPECT_EQ(level->currentWeek, 1);

    AchievementStorage::MarkCollected("first-song");
    touch("Lights on!");
    EXPECT_TRUE(isShown("AchievementCenter")) << "the player has this achievement already";
}
