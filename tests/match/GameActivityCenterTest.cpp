#include "match/GameActivityCenter.h"
#include "engine/EngineTest.h"

struct ActivityCounter : Component {
    int won = 0, lost = 0, changes = 0;
    bool breaks = false;

    void OnWon(const FinishedSongActivity&) {
        won++;
        if (breaks) Ref<Component>()->Update();
    }

    void OnLost(const LostSongActivity&) { lost++; }

    void OnChange(const MatchProgressActivity&) {
        changes++;
        GameActivityCenter::Instance()->PushActivity(std::make_shared<FinishedSongActivity>(nullptr));
    }
};

COMPONENT(ActivityCounter, Component);

class GameActivityCenterTest : public EngineTest {};

TEST_F(GameActivityCenterTest, WhatNobodyHearsOfDoesNotPileUp) {
    GameActivityCenter& center = *GameActivityCenter::Instance();
    std::vector<std::weak_ptr<const GameActivity>> pushed;
    for (int song = 0; song < 100; song++) {
        auto won = std::make_shared<FinishedSongActivity>(nullptr);
        pushed.push_back(won);
        center.PushActivity(std::move(won));
        Engine::Step(0.01);
    }
    EXPECT_TRUE(pushed[50].expired());
    EXPECT_FALSE(pushed.back().expired());
}

TEST_F(GameActivityCenterTest, EachActivityGoesOnceToAllOfItsKind) {
    GameActivityCenter& center = *GameActivityCenter::Instance();
    auto add = [] { return (new SceneObject("Counter", Scenes::Root()))->Add<ActivityCounter>(); };
    auto won = std::make_shared<FinishedSongActivity>(nullptr);
    center.PushActivity(won);
    center.PushActivity(won);
    center.PushActivity(std::make_shared<LostSongActivity>(nullptr));
    Engine::Step(0.01);

    ActivityCounter* judge = add();
    center.Register(judge, &ActivityCounter::OnChange);
    Engine::Step(0.01); // the won song waits for its judge, the lost one is dropped
    center.Register(judge, &ActivityCounter::OnWon);
    center.Register(judge, &ActivityCounter::OnWon);
    center.Register(judge, &ActivityCounter::OnLost);
    Engine::Step(0.01);
    EXPECT_EQ(judge->won, 1);
    EXPECT_EQ(judge->lost, 0);

    center.PushActivity(std::make_shared<MatchProgressActivity>(nullptr));
    Engine::Step(0.01);
    EXPECT_EQ(judge->won, 1); // what it pushed itself comes with the next frame
    Engine::Step(0.01);
    EXPECT_EQ(judge->won, 2);

    judge->breaks = true;
    ActivityCounter* second = add();
    center.Register(second, &ActivityCounter::OnWon);
    center.PushActivity(won);
    Engine::Step(0.01);
    Engine::Step(0.01);
    EXPECT_EQ(judge->won, 3);
    EXPECT_EQ(second->won, 1);
    EXPECT_NE(errors.find("activity"), std::string::npos);
    errors.clear();

    center.Unregister(judge);
    second->object->DestroyNow();
    center.PushActivity(won);
    Engine::Step(0.01);
    EXPECT_EQ(judge->won, 3);
}
