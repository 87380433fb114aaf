#include "engine/draw/Text.h"
#include "progression/MenuOfPlayer.h"
#include "progression/events/EventController.h"
#include "progression/events/EventProgress.h"
#include "progression/events/RegularEventButtonController.h"
#include "progression/rewards/RewardSystem.h"
#include "songs/LevelController.h"

// The night market, which comes again every two weeks.
class EventTest : public MenuOfPlayer {
protected:
    EventTest() {
        SetClock("2026-06-10 12:00");
        level = (new SceneObject("LevelController", Scenes::KeptRoot()))->Add<LevelController>();
        Step(1);
    }
    EventDataMaster Present() const { return *level->eventService.GetActiveEventByType(RegularEventType::REGULAR); }
    EventController& OpenPage() {
        level->eventService.SelectCurrentEvent(Present().eventId);
        Scenes::Load("EventRegular");
        Step(3);
        return *Scenes::Find<EventController>();
    }
    void Win(int week) {
        level->currentWeek = week;
        level->StartGame(GameMode::EventMode, "");
        level->PassEventWeek();
    }

    LevelController* level;
};

TEST_F(EventTest, ComesAgainWithAnIdOfItsOwn) {
    EventDataMaster now = Present();
    EXPECT_TRUE(now.eventId.starts_with("night-market-"));
    DateTime end = *DateTime::Parse(now.endTime);
    DateTime::SetClock(end.Plus(-1));
    EXPECT_EQ(Present().eventId, now.eventId);
    DateTime::SetClock(end);
    EXPECT_NE(Present().eventId, now.eventId);
    EXPECT_EQ(Present().startTime, now.endTime);
    EXPECT_EQ(level->eventService.GetActiveEventWeekIds().size(), 3u);
}

TEST_F(EventTest, AWeeksRewardsAreGivenOnceInEachRound) {
    for (const char* time : {"2026-06-10 12:00", "2026-06-24 12:00"}) {
        SetClock(time);
        EventController* page = &OpenPage();
        EventProgress progress(*level->eventService.currentEvent);
        EXPECT_FALSE(progress.HasRewardToClaim()) << time;
        progress.HandleReceiveReward(0);
        Win(0);
        EXPECT_TRUE(progress.CanClaim(0));
        page = &OpenPage(); // from the result
        int before = Worth();
        page->OnClickNext();
        int worth = Worth();
        EXPECT_GT(worth, before) << "it collects before it plays";
        EXPECT_EQ(Scenes::Find<EventController>(), page);
        progress.HandleReceiveReward(0);
        SetClock("2026-06-10 12:00"); // the clock is set back
        Step(2);
        progress.HandleReceiveReward(0);
        EXPECT_EQ(Worth(), worth);
        page->OnClickQuit();
    }
}

TEST_F(EventTest, OpensItsWeeksOneAfterAnotherAndKeepsThemOpen) {
    OpenPage();
    EventProgress progress(*level->eventService.currentEvent);
    for (int week : {0, 1, 0, 2, 1}) Win(week);
    EXPECT_EQ(progress.FinishedWeeks(), 3);
    level->isBotPlay = true;
    EXPECT_EQ(level->GetWeekSong(2).size(), 1u);
}

TEST_F(EventTest, ThePlayersOwnDifficultyComesBackAfterIt) {
    level->ChooseDifficulty(DifficultMode::hell);
    OpenPage().OnClickNext();
    for (int i = 0; i < 600 && Scenes::ActiveName() != "Game"; i++) Step(1);
    EXPECT_EQ(level->gameDifficultMode, DifficultMode::easy);
    EXPECT_EQ(level->GetCurrentSong()->id, "paper-lanterns");
    OpenPage();
    EXPECT_EQ(level->gameDifficultMode, DifficultMode::hell);
}

TEST_F(EventTest, WithoutAnEventItsPageLeadsToTheHub) {
    Scenes::Load("EventRegular");
    Step(5);
    EXPECT_EQ(Scenes::ActiveName(), "ModeSelect5");
    EXPECT_TRUE(log.find("error: Event data null error") != log.npos) << log;
}
