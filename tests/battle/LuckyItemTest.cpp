/*
 * Puts touches into the engine's input and checks when they catch a falling or waiting item
 * instead of playing a note. Begin has to come first: it opens a song without a touch source from
 * the test base and keeps missed notes from ending it. Tap then turns a place in the world into
 * pixels, and IsWrong reads the outcome from the recorded cause of defeat.
 */
#include "battle/PreGameOverController.h"
#include "battle/SongTest.h"
#include "battle/lucky/LuckyItemController.h"
#include "battle/lucky/LuckyItemManager.h"
#include "battle/lucky/LuckyStarBoostItem.h"
#include "battle/lucky/LuckyStarItem.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Input.h"

// Nobody plays but the fingers of the test.
class LuckyItemTest : public SongTest {
protected:
    void Begin() {
        Open(nullptr);
        Play(20.01);
        Hits::notDie = true;
    }

    static void Tap(Vec at) {
        // Press and release get a step each, so the game sees them as two events.
        for (auto phase : {Touch::BEGAN, Touch::ENDED}) {
            Input::Put({0, phase, GameController::THIS->mainCamera->ToPixels() * at, 0});
            Engine::Step(0.01);
        }
    }

    static bool IsWrong(Vec at) { // a press there; notes that pass meanwhile are misses of another kind
        // A reference, so clearing it reaches the controller and an earlier wrong press can't be
        // taken for this one.
        auto& cause = PreGameOverController::Instance->gameOverReason;
        cause = PreGameOverController::NONE;
        Tap(at);
        return cause == PreGameOverController::WRONG_NOTE;
    }

    static LuckyItemManager& Items() { return *LuckyItemManager::ins; }
};

TEST_F(LuckyItemTest, AStarIsCaughtByAPressOnItsLane) {
    Begin();
    auto& game = *GameController::THIS;
    auto& stars = static_cast<LuckyStarItemController&>(*Items().luckyItemsController.at(0));
    // Certain at every health level, so chance plays no part.
    stars.probability_hp1 = stars.probability_hp2 = stars.probability_hp3 = 100;
    // Four are asked for below, but the limit allows two.
    stars.itemInfo.numberItemMax = 2;
    for (int i = 0; i < 4; i++) Items().GenerateLuckyItem(LuckyItemType::LuckyStar);
    ASSERT_EQ(stars.luckyItems.size(), 2u);
    LuckyItem &caught = *stars.luckyItems[0], &missed = *stars.luckyItems[1];
    // Keeps the second star from being caught along with the first.
    missed.offsetTouchX = -1;
    float line = game.sides[0].lineY;

    Tap({caught.object->WorldAt().x, line});
    EXPECT_FALSE(caught.IsActivating()) << "the star is still far up";
    while (caught.object->WorldAt().y > line) Engine::Step(0.01);
    EXPECT_FALSE(IsWrong({caught.object->WorldAt().x, line}));
    EXPECT_TRUE(caught.IsActivating());
    EXPECT_EQ(Items().GetScoreBoost(), 2);
    EXPECT_TRUE(Items().IsNotLoseHpWhenMissNote() && Items().IsNotLoseHpWhenTouchWrong());
    // Once the time is up, boost and protection end together.
    Wait(stars.itemInfo.timeActivating);
    EXPECT_EQ(Items().GetScoreBoost(), 1);
    EXPECT_FALSE(Items().IsNotLoseHpWhenMissNote() || Items().IsNotLoseHpWhenTouchWrong());
    EXPECT_FALSE(caught.object->IsActive() || missed.object->IsActive());
}

TEST_F(LuckyItemTest, AStarThatWasBroughtAlongWaitsForATapThatPlaysNoNote) {
    Begin();
    auto& game = *GameController::THIS;
    Items().GenerateLuckyItem(LuckyItemType::LuckyStarItemBoost);
    LuckyItem& star = *Items().luckyItemsController.at(1)->luckyItems.at(0);
    // Playing all four lanes leaves this star alone; it has to be touched where it is.
    for (float x : game.sides[0].laneX) Tap({x, game.sides[0].lineY});
    Wait(1);
    EXPECT_FALSE(star.IsActivating());
    EXPECT_FALSE(IsWrong(star.object->WorldAt()));
    EXPECT_TRUE(star.IsActivating());
    double since = star.activatedTime;
    // A second tap must not start its time anew.
    Tap(star.object->WorldAt());
    EXPECT_EQ(star.activatedTime, since);
}
