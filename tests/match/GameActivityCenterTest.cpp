/*
 * Checks how activities travel from PushActivity to the handlers that are registered for their
 * type. The tests push shared activities into the one GameActivityCenter, register methods of an
 * ActivityCounter that sits on a scene object, and step the engine, as the handlers are expected
 * to run within a step. The counter's tallies then tell how often an activity arrived.
 */
#include "match/GameActivityCenter.h"
#include "engine/EngineTest.h"

struct ActivityCounter : Component {
    int won = 0, lost = 0, changes = 0;
    bool breaks = false;

    void OnWon(const FinishedSongActivity&) {
        won++;
        // The empty Ref makes the handler fail. won is raised before that, so the count still
        // shows that the handler was reached.
        if (breaks) Ref<Component>()->Update();
    }

    void OnLost(const LostSongActivity&) { lost++; }

    void OnChange(const MatchProgressActivity&) {
        changes++;
        GameActivityCenter::Instance()->PushActivity(std::make_shared<FinishedSongActivity>(nullptr));
    }
};

COMPONENT(ActivityCounter, Component);

class GameActivityCenterTest : public EngineTest {
protected:
    static ActivityCounter* AddCounter() { return (new SceneObject("Counter", Scenes::Root()))->Add<ActivityCounter>(); }

    GameActivityCenter& center = *GameActivityCenter::Instance();
    std::shared_ptr<const GameActivity> won = std::make_shared<FinishedSongActivity>(nullptr);
};

TEST_F(GameActivityCenterTest, ActivitiesThatNobodyHearsOfDoNotPileUp) {
    std::vector<std::weak_ptr<const GameActivity>> pushed;
    for (int song = 0; song < 100; song++) {
        auto activity = std::make_shared<FinishedSongActivity>(nullptr);
        pushed.push_back(activity);
        center.PushActivity(std::move(activity));
        Engine::Step(0.01);
    }
    // The activities were moved into the center and the list has weak pointers only, so an entry
    // expires once the center lets go of it. The last one was pushed just before the last step and
    // is still waiting.
    EXPECT_TRUE(pushed[50].expired());
    EXPECT_FALSE(pushed.back().expired());
}

TEST_F(GameActivityCenterTest, AWonSongWaitsForItsFirstHandlerAndComesOnce) {
    center.PushActivity(won);
    center.PushActivity(won);
    center.PushActivity(std::make_shared<LostSongActivity>(nullptr));
    Engine::Step(0.01);
    ActivityCounter* judge = AddCounter();
    // A handler for another type doesn't release the waiting activity.
    center.Register(judge, &ActivityCounter::OnChange);
    Engine::Step(0.01); // the won song waits for its judge, the lost one is dropped
    center.Register(judge, &ActivityCounter::OnWon);
    // The same object was pushed twice and its handler is registered twice, yet the count has to
    // be one.
    center.Register(judge, &ActivityCounter::OnWon);
    center.Register(judge, &ActivityCounter::OnLost);
    Engine::Step(0.01);
    EXPECT_EQ(judge->won, 1);
    EXPECT_EQ(judge->lost, 0);
}

TEST_F(GameActivityCenterTest, AnActivityThatAHandlerPushesComesWithTheNextFrame) {
    ActivityCounter* judge = AddCounter();
    center.Register(judge, &ActivityCounter::OnChange);
    center.Register(judge, &ActivityCounter::OnWon);
    center.PushActivity(std::make_shared<MatchProgressActivity>(nullptr));
    Engine::Step(0.01);
    EXPECT_EQ(judge->won, 0);
    Engine::Step(0.01);
    EXPECT_EQ(judge->won, 1);
}

TEST_F(GameActivityCenterTest, AHandlerThatFailsKeepsNoActivityFromTheOthers) {
    ActivityCounter *failing = AddCounter(), *second = AddCounter();
    failing->breaks = true;
    for (ActivityCounter* handler : {failing, second}) center.Register(handler, &ActivityCounter::OnWon);
    center.PushActivity(won);
    Engine::Step(0.01);
    // The second step would raise the count of the failing handler to 2 if its activity were
    // delivered again.
    Engine::Step(0.01);
    EXPECT_EQ(failing->won, 1);
    EXPECT_EQ(second->won, 1);
    EXPECT_NE(errors.find("activity"), std::string::npos);
}

TEST_F(GameActivityCenterTest, HandlersThatHaveLeftHearNothing) {
    ActivityCounter *judge = AddCounter(), *destroyed = AddCounter();
    for (ActivityCounter* handler : {judge, destroyed}) center.Register(handler, &ActivityCounter::OnWon);
    // The handler isn't taken off the center by hand before its object goes.
    destroyed->object->DestroyNow();
    center.PushActivity(won);
    Engine::Step(0.01);
    EXPECT_EQ(judge->won, 1);
}
