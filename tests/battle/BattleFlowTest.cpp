#include "battle/BattleFlow.h"
#include "battle/SongRecordPanel.h"
#include "battle/SongTest.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/CommonPopup.h"
#include "engine/ui/Button.h"
#include "match/GameActivityCenter.h"
#include "stage/MapData.h"
#include <random>

struct ResultListener : Component {
    int won = 0, lost = 0;
    void OnWon(const FinishedSongActivity&) { won++; }
    void OnLost(const LostSongActivity&) { lost++; }
};
COMPONENT(ResultListener, Component);

// A quarter of a minute that is all of a song: its score counts.
class BattleFlowTest : public SongTest {
protected:
    BattleFlowTest() {
        song = LevelController::ins->GetSong("rooftop-relay");
        song->startTime = 20;
        song->endTime = 36;
        GameActivityCenter::Instance()->Register(results, &ResultListener::OnWon);
        GameActivityCenter::Instance()->Register(results, &ResultListener::OnLost);
    }
    void Begin(std::function<std::unique_ptr<TouchSource>()> source = Bot()) { Open(std::move(source), "hard", 0, 0); }
    static GameController& Game() { return *GameController::THIS; }
    void PlayToResult() {
        Play();
        for (int frame = 0; frame < 600 && !Game().flow.handOver.IsDone(); frame++) Wait(1);
        ASSERT_TRUE(Game().flow.handOver.IsDone());
        Wait(5);
    }
    static void Wait(int frames) {
        for (int i = 0; i < frames; i++) Engine::Step(1. / 60);
    }
    static void Tap(const std::string& button) {
        Scenes::Find<SongRecordPanel>()->object->Find("Box/Buttons/" + button)->Get<Button>()->Click();
    }
    int Draw(int below) { return int(random() >> 8) % below; }
    void Interrupt(bool mayLose) {
        switch (Draw(mayLose ? 8 : 7)) {
        case 0:
        case 1: return Game().PauseGame();
        case 2: return Game().ResumeGame();
        case 3: return Engine::SetPaused(true);
        case 4: return Engine::SetPaused(false);
        case 5: return Sound::onDeviceChanged.Raise();
        case 6: return CommonPopup::ins()->buttons[0]->Click();
        case 7: return Game().PreGameOver();
        }
    }

    SongRef song;
    ResultListener* results = (new SceneObject("Results", Scenes::KeptRoot()))->Add<ResultListener>();
    std::minstd_rand random;
};

TEST_F(BattleFlowTest, WhateverInterruptsASongItsNotesStayWithTheMusicAndItEndsOnce) {
    Begin();
    PlayToResult();
    const int notes = Game().perfectCount, best = Game().score;
    ASSERT_GT(notes, 10);
    ASSERT_EQ(results->won, 1);
    EXPECT_EQ(PlayerDataKeys::GetHighScore(GameMode::FreePlay, song->id), best);

    for (unsigned seed = 1; seed <= 40; seed++) {
        SCOPED_TRACE(Join("seed ", seed));
        random.seed(seed * 7919);
        results->won = results->lost = 0;
        int coins = PlayerDataKeys::GetPlayerCoin();
        bool mayLose = seed % 2 == 0;
        Begin();
        BattleFlow& flow = Game().flow;
        flow.onRevivalOffer.Add(&Game(), [&] { Draw(3) ? flow.Revival(Draw(2)) : flow.gameOver(); });
        for (int frame = 0, after = 0; frame < 20000 && after < 400; frame++) {
            bool isCalm = frame > 4000; // at last the song is left to itself
            if (isCalm ? frame % 300 == 0 : Draw(60) == 0) Interrupt(mayLose);
            if (isCalm && frame % 50 == 0) Engine::SetPaused(false), CommonPopup::ins()->buttons[0]->Click(), Game().ResumeGame();
            Engine::Step(1. / 60);
            if (Game().gameState == GameController::PLAYING)
                ASSERT_NEAR(Game().clock.songTime, Game().musicController->GetCurrentTimePlay(), 0.02);
            after += flow.handOver.IsDone();
        }
        Engine::SetPaused(false);
        bool isWon = Game().gameState == GameController::PRE_GAME_OVER;
        EXPECT_TRUE(isWon || mayLose);
        EXPECT_EQ(results->won, isWon);
        EXPECT_EQ(results->lost, !isWon);
        EXPECT_EQ(LevelController::ins->currentScore, Game().score);
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin() - coins, isWon ? GameConfig::NUM_COIN_BONUS_EACH_SONG_HARD : 0);
        EXPECT_EQ(Scenes::FindAll<SongRecordPanel>().size(), 1u);
        EXPECT_EQ(Game().missCount + Game().badCount, 0) << Counts();
        if (isWon) EXPECT_EQ(Counts(), Join(notes, " 0 0 0 0"));
        EXPECT_LE(Game().perfectCount, notes);
        EXPECT_EQ(DataTransaction::Instance()->TotalNote(), Game().TotalNote());
    }
}

TEST_F(BattleFlowTest, ASongThatIsLeftHasNoResult) {
    for (unsigned seed = 1; seed <= 12; seed++) {
        SCOPED_TRACE(Join("seed ", seed));
        random.seed(seed * 7919);
        Begin();
        Ref<GameController> left = GameController::THIS;
        for (int frame = Draw(600); frame > 0; frame--) {
            if (Draw(60) == 0) Interrupt(false);
            Engine::Step(1. / 60);
        }
        if (Draw(2)) Game().PreGameOver();
        Wait(2);
        Draw(2) ? Game().flow.ReplayLevel() : Game().flow.GoToHome();
        for (int frame = 0; left && frame < 600; frame++) {
            if (Draw(5) == 0) Interrupt(true);
            Engine::Step(1. / 60);
        }
        Engine::SetPaused(false);
        EXPECT_FALSE(left);
        EXPECT_EQ(results->won + results->lost, 0);
        EXPECT_EQ(LevelController::ins->currentScore, 0);
    }
}

TEST_F(BattleFlowTest, TheStagesOwnScenesComeBeforeTheOnlyResult) {
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = true;
    for (bool isWon : {true, false}) {
        results->won = results->lost = 0;
        Begin(isWon ? Bot() : Nobody);
        MapData& stage = *Game().mapData;
        SceneObject* scene = Resources::Spawn("notes/TouchEffect", stage.object); // as good as any
        scene->SetActive(false);
        (isWon ? stage.listEndAnimation : stage.listLoseAnimation) = {scene};
        Play();
        for (int frame = 0; frame < 600 && !scene->IsActive(); frame++) Wait(1);
        EXPECT_TRUE(scene->IsActive());
        EXPECT_FALSE(Game().flow.handOver.IsDone());
        for (int i = 0; i < 100; i++) {
            Game().PreGameOver();
            Game().SkipAnimation();
            Wait(1);
        }
        EXPECT_EQ(results->won, isWon);
        EXPECT_EQ(results->lost, !isWon);
    }
}

TEST_F(BattleFlowTest, ThePanelLeadsBackIntoTheSongAndHome) {
    Begin();
    PlayToResult();
    Ref<GameController> first = GameController::THIS;
    Tap("Again");
    Tap("Again");
    Wait(120);
    EXPECT_FALSE(first);
    EXPECT_EQ(Scenes::ActiveName(), "Game");
    Play(25);
    EXPECT_GT(Game().perfectCount, 0);
    Game().flow.GoToHome(); // in the middle of it: that isn't a result
    Wait(120);
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    EXPECT_FALSE(Scenes::Find<SongRecordPanel>());
    EXPECT_EQ(LevelController::ins->currentScore, 0);
}

TEST_F(BattleFlowTest, ALostSongEarnsNothingAndOneThatPlaysItselfDoesNotCount) {
    const DataTransaction& last = *DataTransaction::Instance();
    Begin(Nobody);
    PlayToResult();
    EXPECT_FALSE(last.IsWin() || last.matchRecorder->IsWin);
    EXPECT_EQ(last.coinBonus, 0);
    EXPECT_EQ(last.ratingLevel, RatingLevel::Bad);

    LevelController::ins->isBotPlay = true;
    Begin();
    PlayToResult();
    EXPECT_TRUE(last.IsWin());
    EXPECT_EQ(last.coinBonus, 0);
    EXPECT_EQ(last.ratingLevel, RatingLevel::None);
    EXPECT_EQ(PlayerDataKeys::GetHighScore(GameMode::FreePlay, song->id), 0);
}
