/*
 * Tests the skill button of the player's singer with touches that are put into the input by hand.
 * OpenWith chooses a singer and opens a song without a bot; TapButton then presses the first skill
 * button, and the tests step frames and look at health, notes, auto-play and the button's state.
 * Several tests compare song time with time that merely passes, which is why both Play and Wait
 * are used.
 */
#include "battle/SongTest.h"
#include "battle/lucky/LuckyItem.h"
#include "battle/lucky/LuckyItemController.h"
#include "battle/lucky/LuckyItemManager.h"
#include "battle/skills/SkillContainerController.h"
#include "core/storage/InUseSlot.h"
#include "core/text/TextTranslator.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/skills/BaseSkill.h"

// The player's singer has skills, and the fingers are those of the test.
class SkillsTest : public SongTest {
protected:
    SkillsTest() { GameConfig::ENABLE_CHARACTER_SKILL = 1; }

    void OpenWith(const char* singer) {
        Settings::SetText(InUseSlot::BOYFRIEND.Key(), singer);
        // Keeps the listeners for defeat and revival, which Open would remove, so that a lost song
        // can be revived.
        isAskedToGoOn = true;
        Open(nullptr, "hard", 20, 80);
        Play(20.01);
    }

    static GameController& Game() { return *GameController::THIS; }

    static std::vector<Button*> Buttons() { return Game().skillContainer->object->GetAllBelow<Button>(); }

    static void Tap(Vec pixel) {
        // The finger goes down in one frame and up in the next, so the game sees both phases.
        for (auto phase : {Touch::BEGAN, Touch::ENDED}) {
            Input::Put({0, phase, pixel, 0});
            Engine::Step(0.01);
        }
    }

    static void TapButton() { Tap(Canvas::ToPixels() * Buttons().at(0)->object->WorldAt()); }
};

TEST_F(SkillsTest, HealingGivesHealthOnceAndRefills) {
    OpenWith("badger");
    ASSERT_EQ(Buttons().size(), 1u);
    Hits::notDie = true;
    Health& health = Game().health;
    // With a health of 1 there is room for the whole gift of half the maximum, so the sum isn't
    // cut off at the top.
    health.SetPlayerHealth(1);
    int misses = Game().Score().missCount;
    TapButton();
    float healed = health.currentHealth;
    EXPECT_EQ(healed, 1 + health.MAX_HEALTH / 2);
    TapButton();
    EXPECT_EQ(health.currentHealth, healed);
    EXPECT_EQ(Game().Score().missCount, misses) << "a finger on the button plays no notes";
    Input::Put({0, Touch::BEGAN, Canvas::ToPixels() * Buttons()[0]->object->WorldAt(), 0});
    Engine::Step(0.01);
    EXPECT_FALSE(Control::IsTaken(0)) << "while the skill refills, fingers are the game's";
    Input::Put({0, Touch::ENDED, {}, 0});
    Wait(28);
    // About 28 seconds after the tap the button is still refilling; 1.5 seconds later it is ready.
    EXPECT_FALSE(Buttons()[0]->isInteractable);
    Wait(1.5);
    EXPECT_TRUE(Buttons()[0]->isInteractable);

    GameConfig::ENABLE_CHARACTER_SKILL = 0;
    OpenWith("badger");
    EXPECT_TRUE(Buttons().empty());
}

TEST_F(SkillsTest, NoTouchOnTheButtonUsesUpAStarThatWasBroughtAlong) {
    for (bool isRightBelow : {false, true}) {
        OpenWith("badger");
        LuckyItemManager::ins->GenerateLuckyItem(LuckyItemType::LuckyStarItemBoost);
        LuckyItem& star = *LuckyItemManager::ins->luckyItemsController.at(1)->luckyItems.at(0);
        Vec button = Canvas::ToPixels() * Buttons().at(0)->object->WorldAt();
        // Puts the star under the same pixel as the button, so that one touch could reach both.
        if (isRightBelow) star.object->SetWorldAt(Game().mainCamera->ToWorld(button));
        TapButton();
        EXPECT_FALSE(Buttons()[0]->isInteractable);
        EXPECT_FALSE(star.IsActivating());
        // A second tap would pass through the refilling button and reach the star lying there, so
        // this case ends here.
        if (isRightBelow) continue;
        TapButton(); // while the skill refills, its button leaves touches to what lies below
        EXPECT_FALSE(star.IsActivating());
    }
}

TEST_F(SkillsTest, AutoPlayEndsWhatItHasBegunAndNoMore) {
    OpenWith("owl");
    Hits::notDie = true;
    auto& notes = Game().musicController->levelData.boxes;
    auto held = std::ranges::find_if(
        notes, [](auto& note) { return note.start_time > 46 && note.length > 0.5 && !Game().notes.IsOpponentNote(note); });
    ASSERT_NE(held, notes.end());
    double middle = held->start_time + held->length / 2;
    // The skill lasts five seconds, so begun here it runs out in the middle of the hold. For a
    // note from 48 to 49 that means a tap at 43.5 and an end at 48.5.
    Play(middle - 5);
    int misses = Game().Score().missCount;
    TapButton();
    EXPECT_FALSE(GameConfig::AUTO_PLAY) << "the testers' auto-play would also spare the ads";
    while (Game().clock.songTime < held->start_time - 0.5) { // whoever plays along does no harm
        Tap(Game().mainCamera->ToPixels() * Vec{Game().sides[0].laneX[1], -2});
        Wait(0.2);
    }
    Play(middle + 0.1);
    EXPECT_FALSE(Game().IsAutoPlaying());
    // A live note points to its entry in the level data, so the address finds the very note chosen
    // above.
    auto found = std::ranges::find(Game().notes.live, &*held, &BoxBase::boxBaseData);
    ASSERT_NE(found, Game().notes.live.end());
    BoxBase& note = **found;
    // Auto-play is over by now, yet the hold it began goes on, and below it reaches its full
    // length.
    EXPECT_TRUE(note.IsHeld());
    Play(held->start_time + held->length + 0.05);
    EXPECT_EQ(note.heldLength, note.sizeY);
    EXPECT_GT(Game().Score().perfectCount, 3);
    EXPECT_EQ(Game().Score().missCount, misses);
    Wait(10);
    // With auto-play gone and no finger down, the notes that follow are missed.
    EXPECT_GT(Game().Score().missCount, misses);
}

// It lasts five seconds of the song, whatever comes between, and no other song gets any of them.
TEST_F(SkillsTest, ASkillWaitsWithTheSong) {
    OpenWith("owl");
    TapButton();
    double start = Game().clock.songTime;
    Play(start + 2);
    Game().PauseGame();
    // Longer than the skill lasts. If it ran on while the song is paused, it would be over after
    // this.
    Wait(6);
    Game().ResumeGame();
    Play(start + 3);
    Game().health.Decrease(999);
    Wait(6);
    ASSERT_EQ(Game().gameState, GameController::GAME_OVER);
    Game().flow.Revival(true);
    Engine::Step(0.02);
    // The revival takes the song back, so a stretch of it is played twice. The skill still ends at
    // start + 5 by song time; counting the seconds played would end it sooner.
    ASSERT_LT(Game().clock.songTime, start + 3);
    Hits::notDie = true;
    Play(start + 4.9);
    EXPECT_TRUE(Game().IsAutoPlaying());
    Play(start + 5.1);
    EXPECT_FALSE(Game().IsAutoPlaying());
    EXPECT_FALSE(Buttons().at(0)->isInteractable);

    Play(start + 35.1);
    TapButton();
    ASSERT_TRUE(Game().IsAutoPlaying());
    // Starts the song over in the middle of the skill. Auto-play has to stop at once, and the
    // button is ready again without the rest of its refill.
    Game().StartSong(Game().song);
    EXPECT_FALSE(Game().IsAutoPlaying());
    Wait(2);
    Play(20.5);
    EXPECT_TRUE(Buttons().at(0)->isInteractable);
    EXPECT_FALSE(Game().IsAutoPlaying());
}

TEST_F(SkillsTest, EachSingersSkillsAreThereWithATranslatedName) {
    for (CharacterRole role : CHARACTER_ROLES)
        for (auto& singer : SelectedCharacterResource::Instance()->GetCollection(role)->characterResources) {
            // Equal sizes show that each skill listed for a singer was really found.
            EXPECT_EQ(singer.Skills().size(), singer.skills.size()) << singer.id;
            for (auto& skill : singer.Skills())
                EXPECT_NE(TextTranslator::Instance()->GetText(skill->skillName, "de"), "") << skill->skillName;
        }
}
