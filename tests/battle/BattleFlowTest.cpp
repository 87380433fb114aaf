/*
 * Plays short songs through the whole battle and checks how they end: won, lost, left, paused,
 * revived or followed by another song. Begin opens a battle with a touch source, Play and
 * PlayToResult run it on, and Wait lets frames pass. The results object counts wins and losses, so
 * a test can tell one ending from two. Coins, high scores and unlocked songs are read back from
 * storage. Choices, settings and singletons are shared by the whole program, so a test sets them
 * before the step that reads them.
 */
#include "battle/BattleFlow.h"
#include "audio/AudioManager2.h"
#include "audio/MusicPlayer.h"
#include "battle/ShortSongTest.h"
#include "battle/lucky/LuckyItemManager.h"
#include "core/SceneNames.h"
#include "core/SettingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/Toast.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/platform/BluetoothAudioDetector.h"
#include "engine/platform/Input.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Button.h"
#include "match/ActiveBoostState.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "songs/SongSeries.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/events/EventHandler.h"
#include <random>

COMPONENT(ResultListener, Component);

class BattleFlowTest : public ShortSongTest {
protected:
    // The remainder lies between 0 and below - 1, so below must be positive. The shift keeps the
    // value small enough for an int.
    int Draw(int below) { return int(random() >> 8) % below; }

    // Without mayLose the draw ends at 8 and never reaches the default, so the song can't be lost
    // this way. With it, 9 to 11 all lose, a quarter of the draws.
    void Interrupt(bool mayLose) {
        switch (Draw(mayLose ? 12 : 9)) {
        case 0:
        case 1: return Game().PauseGame();
        case 2: return Game().ResumeGame();
        case 3: return Engine::SetPaused(true);
        case 4: return Engine::SetPaused(false);
        case 5: return Sound::onDeviceChanged.Raise();
        case 6: return CommonPopup::ins()->buttons[0]->Click();
        case 7: return Game().flow.ResumeGameAndGetReward();
        case 8: return Game().flow.SetSlowMotionInTime(1);
        default: return Game().PreGameOver();
        }
    }

    // Lifts all three things Interrupt can leave behind: the engine's pause, an open popup and the
    // game's own pause. Any one of them alone could hold up the song for good.
    void LetGoOn() {
        Engine::SetPaused(false);
        CommonPopup::ins()->buttons[0]->Click();
        Game().ResumeGame();
    }

    void LeaveSomehow() {
        BattleFlow& flow = Game().flow;
        switch (Draw(4)) {
        case 0: return flow.ReplayLevel();
        case 1: return flow.PreviousLevel();
        case 2: return flow.NextLevel();
        case 3: return flow.GoToHome();
        }
    }

    // Seeded anew for each turn, so the seed named in a failure brings back the same course of
    // events.
    std::minstd_rand random;
};

// Each song is interrupted at random, and won, lost or left.
TEST_F(BattleFlowTest, WhateverInterruptsASongItsNotesStayWithTheMusicAndItEndsOnce) {
    // An undisturbed play comes first. Its note count and score are the measure for the
    // interrupted ones.
    Begin();
    PlayToResult();
    const int notes = Game().Score().perfectCount, best = Game().Score().points;
    ASSERT_GT(notes, 10);
    ASSERT_EQ(results->won, 1);
    EXPECT_EQ(PlayerDataKeys::GetHighScore(GameMode::FreePlay, song->id), best);

    int won = 0, lost = 0, left = 0;
    for (unsigned seed = 1; seed <= 24; seed++) {
        SCOPED_TRACE(Join("seed ", seed));
        random.seed(seed * 7919);
        results->won = results->lost = 0;
        int coins = PlayerDataKeys::GetPlayerCoin();
        // Even seeds may lose, odd ones must win. The two flags keep how the song stood when the
        // player left, because the game is gone by the time that is checked.
        bool mayLose = seed % 2 == 0, isLeftWon = false, isLeftLost = false;
        GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = seed % 5 == 0; // the stage's own scenes
        ASSERT_TRUE(DirectPlay::Open(song->id, "hard"));
        Engine::Step(0.01); // the battle is still loading
        // The reference becomes empty when the battle's scene goes, and the loop below takes that
        // as the sign that the player has left.
        Ref<GameController> game = GameController::THIS;
        BattleFlow& flow = game->flow;
        Engine::Step(0.01);
        LoseAtOnce();
        // Two offers in three are accepted, with either kind of revival, and the third ends the
        // game.
        flow.onRevivalOffer.Add(&*game, [&] { Draw(3) ? flow.Revival(Draw(2)) : flow.gameOver(); });
        // Every third seed leaves. Half of these go within the first 40 frames, while the battle
        // is hardly up, the others at some point in the first 2500, about 42 seconds.
        int end = seed % 3 == 0 ? Draw(Draw(2) ? 40 : 2500) : -1; // frame in which the player leaves; -1: never
        // Ends when the battle is gone, after 100 frames with the result shown, or at 20000 frames
        // if a song should hang.
        for (int frame = 0, after = 0; game && frame < 20000 && after < 100; frame++) {
            bool isCalm = frame > 1500; // after 25 seconds hardly anything interrupts the song, so that it ends
            // One frame in five is interrupted at the start and one in sixty later. Once calm,
            // only every 300th is.
            if (isCalm ? frame % 300 == 0 : Draw(frame < 40 ? 5 : 60) == 0) Interrupt(mayLose);
            // Every multiple of 300 is also one of 50, so a late interruption is lifted in the
            // same frame and can't stop the song from ending.
            if (isCalm && frame % 50 == 0) LetGoOn();
            // The state has to be read before leaving. A song already in PRE_GAME_OVER has been
            // won and paid for, even if the player goes before the result is seen.
            if (frame == end && !flow.IsResultShown()) {
                isLeftWon = game->gameState == GameController::PRE_GAME_OVER;
                isLeftLost = game->gameState == GameController::GAME_OVER;
                // Two ways out in the same frame, perhaps different ones, must work as one.
                LeaveSomehow(), LeaveSomehow();
            }
            Engine::Step(1. / 60);
            if (!game) break;
            // Notes follow the clock and the ear follows the music. They may differ by 0.02
            // seconds, little more than one frame of 1/60.
            if (game->gameState == GameController::PLAYING)
                ASSERT_NEAR(game->clock.songTime, game->musicController->GetCurrentTimePlay(), 0.02);
            // Frames are counted only once the result is shown. The hundred that follow give a
            // second result or a second payment time to turn up.
            after += flow.IsResultShown();
        }
        // The draws may have left the engine paused, and the waits below need it running.
        Engine::SetPaused(false);
        if (!game) {
            left++;
            // Neither slow motion nor a pause may follow the player out into the menu.
            EXPECT_EQ(Time::scale, 1);
            EXPECT_EQ(results->won, isLeftWon);
            EXPECT_EQ(results->lost, isLeftLost);
            // Coins are paid at the win, so leaving after it keeps them and leaving before it
            // earns none.
            EXPECT_EQ(PlayerDataKeys::GetPlayerCoin() - coins, isLeftWon ? GameConfig::NUM_COIN_BONUS_EACH_SONG_HARD : 0);
            EXPECT_EQ(SongSeries::ins->currentScore, 0);
            Wait(2); // the menu chooses its own mode of play when it starts
            continue;
        }
        bool isWon = game->gameState == GameController::PRE_GAME_OVER;
        (isWon ? won : lost)++;
        EXPECT_TRUE(isWon || mayLose);
        // The counts were set to zero for this seed, so this asks for exactly one ending of the
        // right kind.
        EXPECT_EQ(results->won, isWon);
        EXPECT_EQ(results->lost, !isWon);
        EXPECT_EQ(SongSeries::ins->currentScore, game->Score().points);
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin() - coins, isWon ? GameConfig::NUM_COIN_BONUS_EACH_SONG_HARD : 0);
        // No pause, popup or change of sound device may cost a note.
        EXPECT_EQ(game->Score().missCount + game->Score().badCount, 0) << Counts();
        // A won song has the same counts as the undisturbed one, whatever happened on the way.
        if (isWon) EXPECT_EQ(Counts(), Join(notes, " 0 0 0 0"));
        // A lost song may stop short, but notes heard again after a revival must not push the
        // count above the full number.
        EXPECT_LE(game->Score().perfectCount, notes);
        EXPECT_EQ(DataTransaction::Instance()->TotalNote(), game->Score().TotalNote());
        for (int frame = 0; frame < 600 && Scenes::ActiveName() == "Game"; frame++) Wait(1);
        EXPECT_EQ(Scenes::ActiveName(), "GameResult");
    }
    // At least three of each ending must have come up, or the draws would no longer test what they
    // are meant to.
    EXPECT_GT(std::min({won, lost, left}), 2) << won << " won, " << lost << " lost, " << left << " left";
}

TEST_F(BattleFlowTest, TheStagesOwnScenesComeBeforeTheOnlyResult) {
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = true;
    for (bool isWon : {true, false}) {
        results->won = results->lost = 0;
        Begin(isWon ? Bot() : Nobody);
        MapData& stage = *Game().mapData;
        SceneObject* scene = Resources::Spawn("notes/TouchEffect", stage.object); // any object will do
        // It starts out hidden, so that its becoming active shows that the stage's closing scene
        // has begun.
        scene->SetActive(false);
        (isWon ? stage.listEndAnimation : stage.listLoseAnimation) = {scene};
        Play();
        for (int frame = 0; frame < 600 && !scene->IsActive(); frame++) Wait(1);
        EXPECT_TRUE(scene->IsActive());
        EXPECT_FALSE(Game().flow.IsResultShown());
        // Asking for the end again and again while skipping scenes must not bring a second result.
        for (int i = 0; i < 100; i++) {
            Game().PreGameOver();
            Game().SkipAnimation();
            Wait(1);
        }
        EXPECT_EQ(results->won, isWon);
        EXPECT_EQ(results->lost, !isWon);
    }
}

// What a play earns doesn't wait for the cheers. A touch brings the result at once, and there the singers go on.
TEST_F(BattleFlowTest, TheWinnerIsCheeredBeforeTheResultIsSeenAndAfter) {
    for (bool isWon : {true, false}) {
        Begin(isWon ? Bot() : Nobody);
        PlayToResult();
        Ref<Character> winner = Game().mapData->myPlayer, loser = Game().mapData->opPlayer;
        // In a song the player loses, the opponent is the one to be cheered.
        if (!isWon) std::swap(winner, loser);
        Wait(60);
        EXPECT_EQ(winner->animator->State(), "Hey");
        EXPECT_EQ(loser->animator->State(), "Lose");
        EXPECT_EQ(Scenes::ActiveName(), "Game");
        // The counts carry over from the first turn to the second: 1, then 2. They are already
        // there while the battle's scene is still up.
        EXPECT_EQ(results->won + results->lost, isWon ? 1 : 2);
        EXPECT_EQ(AudioManager2::Instance()->bgmSource->clip, Game().musicController->musicPlayer->instrumentalSource->clip);
        Input::Put({});
        // Thirty frames suffice only because the touch cuts the cheers short. Without a touch the
        // battle was still showing after sixty.
        for (int frame = 0; frame < 30 && Scenes::ActiveName() == "Game"; frame++) Wait(1);
        EXPECT_EQ(Scenes::ActiveName(), "GameResult");
        Wait(30);
        // Both references still hold although the scene has changed, so these are the same
        // singers, moved across and not made anew.
        ASSERT_TRUE(winner && loser);
        EXPECT_EQ(winner->object->Root(), Scenes::Root());
        EXPECT_EQ(winner->animator->State(), "Hey");
        EXPECT_EQ(loser->animator->State(), "Lose");
    }
}

// Whoever closes the game behind the last note has won all the same.
TEST_F(BattleFlowTest, AWonSongPaysAtItsLastNote) {
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = true;
    int coins = PlayerDataKeys::GetPlayerCoin();
    Begin();
    Game().mapData->listEndAnimation = {Resources::Spawn("notes/TouchEffect", Game().mapData->object)};
    Play();
    // Gathers coins earned, high score and rating in one text, so that a single comparison covers
    // all that is stored.
    auto stored = [&] {
        return Join(PlayerDataKeys::GetPlayerCoin() - coins, " ", PlayerDataKeys::GetHighScore(GameMode::FreePlay, song->id), " ",
                    PlayerDataKeys::GetSongRating(song->id, DifficultMode::hard, GameMode::FreePlay));
    };
    // Read as soon as the notes are over, before the closing scene and the result have had their
    // time.
    std::string atOnce = stored();
    EXPECT_EQ(atOnce,
              Join(GameConfig::NUM_COIN_BONUS_EACH_SONG_HARD, " ", Game().Score().points, " ", int(RatingLevel::PerfectGold)));
    PlayToResult();
    // The result adds nothing to what the last note has already paid.
    EXPECT_EQ(stored(), atOnce);
    EXPECT_EQ(results->won, 1);
}

TEST_F(BattleFlowTest, TheResultLeadsBackIntoTheSongAndItsMiddleHome) {
    Begin();
    PlayToResult();
    Ref<GameController> first = GameController::THIS;
    Wait(300); // the winner is cheered first
    EXPECT_FALSE(first);
    // The second press comes before the first has taken effect, and the song must still open
    // properly.
    for (int press = 0; press < 2; press++) Scenes::FindObject("Replay")->Get<Button>()->Click();
    Wait(120);
    EXPECT_EQ(Scenes::ActiveName(), "Game");
    Play(25);
    EXPECT_GT(Game().Score().perfectCount, 0);
    Game().flow.GoToHome(); // leaves from the middle of the song, without a result
    Wait(120);
    EXPECT_EQ(Scenes::ActiveName(), SceneNames::SCENE_MODE_SELECT());
    EXPECT_EQ(SongSeries::ins->currentScore, 0);
}

TEST_F(BattleFlowTest, ASideWithoutNotesSaysSoAndLeadsBackToTheMenu) {
    // The one note left is the player's, so only the swapped side finds itself with nothing to
    // play.
    LeaveOneNote(30, true);
    for (const char* scene : {"Game", "GameDownToUp"})
        for (bool isSwapped : {false, true}) {
            SCOPED_TRACE(Join(scene, isSwapped ? " for the opponent" : ""));
            Change(&PlayChoices::isSwapCharacter, isSwapped);
            ASSERT_TRUE(DirectPlay::Open("rooftop-relay", "hard", scene));
            Wait(60);
            // The message is expected exactly when the sides are swapped. 140 frames later that
            // battle has given way to the menu, while the other one is still open.
            EXPECT_EQ(bool(Scenes::Find<Toast>()), isSwapped);
            Wait(140);
            EXPECT_EQ(Scenes::ActiveName(), isSwapped ? "ModeSelect5" : scene);
        }
}

TEST_F(BattleFlowTest, ALostSongEarnsNothingAndOneThatPlaysItselfDoesNotCount) {
    // A reference to the shared record, so after each song it shows that song's outcome.
    const DataTransaction& last = *DataTransaction::Instance();
    Begin(Nobody);
    PlayToResult();
    EXPECT_FALSE(last.IsWin() || last.matchRecorder->IsWin);
    EXPECT_EQ(last.coinBonus, 0);
    EXPECT_EQ(last.ratingLevel, RatingLevel::Bad);

    // The touch source used elsewhere counts as a player. With this choice the game plays by
    // itself, and the win brings neither coins, rating nor high score.
    Change(&PlayChoices::isBotPlay, true);
    Begin();
    PlayToResult();
    EXPECT_TRUE(last.IsWin());
    EXPECT_EQ(last.coinBonus, 0);
    EXPECT_EQ(last.ratingLevel, RatingLevel::None);
    EXPECT_EQ(PlayerDataKeys::GetHighScore(GameMode::FreePlay, song->id), 0);
}

TEST_F(BattleFlowTest, APauseHoldsUpTheScenesBeforeTheSongAndNoMore) {
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = true;
    Open(Bot(), "hard", 0, 0, "tin-roof-thunder");
    ASSERT_TRUE(Game().animations.IsPlaying());
    Game().PauseGame();
    // The same 600 frames are waited twice. Under the pause the scenes are still going afterwards,
    // and once resumed they are over and the song plays.
    Wait(600);
    EXPECT_TRUE(Game().animations.IsPlaying());
    Game().ResumeGame();
    Wait(600);
    EXPECT_EQ(Game().gameState, GameController::PLAYING);
}

// While the song waits for a touch, only the pause menu keeps touches from the notes.
TEST_F(BattleFlowTest, ThePauseMenuStopsTheTutorialToo) {
    // Counts how often touches are asked for and never supplies one.
    struct Counter : TouchSource {
        explicit Counter(int& reads) : reads(reads) {}

        void Read(const Battle&, double, std::vector<BattleTouch>&) override { reads++; }

        int& reads;
    };

    // Kept outside the source, because the battle owns the source and the test still needs the
    // number.
    int reads = 0;
    Begin([&] { return std::make_unique<Counter>(reads); });
    Play(21);
    Game().flow.PauseTutorial();
    double time = Game().clock.songTime;
    auto readsIn = [&](int frames) {
        int before = reads;
        Wait(frames);
        return reads - before;
    };
    // A waiting tutorial stops the song but goes on reading touches once a frame, since a touch is
    // what it waits for.
    EXPECT_EQ(readsIn(10), 10);
    Game().PauseGame();
    EXPECT_EQ(readsIn(10), 0);
    Game().ResumeGame();
    EXPECT_EQ(readsIn(10), 10);
    // Closing the menu leads back to the tutorial's wait, not straight into play.
    EXPECT_EQ(Game().gameState, GameController::PAUSE_TUTORIAL);

    Game().PauseGame();
    // The tutorial lets go while the menu is open. The music must stay where it is until the menu
    // closes too, and only then run on.
    Game().flow.ResumeTutorial(); // the lesson's last words have run out under the menu
    Wait(200);
    EXPECT_NEAR(Game().musicController->GetCurrentTimePlay(), time, 0.02);
    Game().ResumeGame();
    Wait(200);
    EXPECT_GT(Game().clock.songTime, time + 1);
}

TEST_F(BattleFlowTest, TheVeryFirstSongLeadsToTheHub) {
    Begin();
    // Set after Begin, so the battle is already open when it becomes the very first song.
    PlayerDataKeys::isPlayingTutorial = true;
    CurrentPlay::ins->ChooseMode(GameMode::StoryMode);
    Play(21);
    // This would normally lose the song. Here play goes on to the end and counts as won.
    Game().PreGameOver();
    Play();
    Wait(60);
    ASSERT_EQ(Game().gameState, GameController::PRE_GAME_OVER) << "nobody loses the very first song, whichever that is";
    EXPECT_TRUE(Game().animations.IsPlaying()); // the stage's closing scene
    Game().SkipAnimation();
    Wait(120);
    EXPECT_EQ(Scenes::ActiveName(), SceneNames::SCENE_MODE_SELECT());
    EXPECT_FALSE(PlayerDataKeys::isPlayingTutorial);
    // The first song goes straight to the hub, so no win is reported.
    EXPECT_EQ(results->won, 0);
}

TEST_F(BattleFlowTest, WirelessSoundOffersTheDelayTestOnce) {
    std::string devices = folder / "devices";
    // Stands in for the system's list of input devices, with one wireless device in it.
    ASSERT_TRUE(Files::WriteWhole(devices, "N: Name=\"Garage 300 (AVRCP)\"\n"));
    BluetoothAudioDetector::deviceList = devices;
    for (bool isFirst : {true, false}) {
        Begin();
        Play();
        Wait(30);
        // The question comes up after the first song only. The second goes on to its result
        // without it.
        EXPECT_EQ(Game().animations.IsPlaying(), isFirst);
        if (isFirst) {
            SceneObject* question = Scenes::FindObject("TutorialAdjustLatencyAudioCanvas");
            question->Find("SafeArea/Box/Yes")->Get<Button>()->Click();
            Wait(60);
            EXPECT_TRUE(Game().animations.IsPlaying()) << "the song's end waits for the test";
            question->Find("SafeArea/Test/Panel/Done")->Get<Button>()->Click();
        }
        Wait(600);
        EXPECT_EQ(Scenes::ActiveName(), "GameResult");
    }
}

TEST_F(BattleFlowTest, BoostsLastForOneSong) {
    // Takes the manager's place and notes which items are asked for. The other answers are
    // neutral: a score factor of 1 and no protection from losing health.
    struct Items : LuckyItemManager {
        std::vector<LuckyItemType> made;

        void GenerateLuckyItem(LuckyItemType type) override { made.push_back(type); }

        bool HandleTouch(Vec, bool) override { return false; }

        float GetScoreBoost() const override { return 1; }

        bool IsNotLoseHpWhenMissNote() const override { return false; }

        bool IsNotLoseHpWhenTouchWrong() const override { return false; }
    } items;

    using Boosts = ActiveBoostState;
    Boosts::isInUse[Boosts::LuckyStar] = Boosts::isInUse[Boosts::GhostTap] = true;
    Begin();
    LuckyItemManager::ins = &items;
    Play(21);
    // Two boosts are in use, but only the star makes an item. The other one works through its flag
    // alone.
    EXPECT_EQ(items.made, std::vector{LuckyItemType::LuckyStarItemBoost});
    Game().PauseGame();
    Game().ResumeGame();
    Wait(200);
    // An ordinary pause must not hand out the item again.
    EXPECT_EQ(items.made.size(), 1u);
    Game().PauseGame();
    double before = Game().clock.songTime;
    Game().flow.ResumeGameAndGetReward();
    // Resuming with a reward makes one more item and takes the music back by over a second, but
    // leaves the other boost in use.
    EXPECT_EQ(items.made.size(), 2u);
    EXPECT_LT(Game().musicController->GetCurrentTimePlay(), before - 1);
    EXPECT_TRUE(Boosts::isInUse[Boosts::GhostTap]);
    Game().flow.GoToHome();
    // Leaving the song uses the boost up.
    EXPECT_FALSE(Boosts::isInUse[Boosts::GhostTap]);
}

TEST_F(BattleFlowTest, OneSongLeadsToTheNextAndBack) {
    auto& level = *LevelController::ins;
    // Goes one way, waits for the next scene and tells where it led: the song's id in a battle, or
    // else the scene's name.
    auto go = [&](void (BattleFlow::*way)()) {
        (Game().flow.*way)();
        (Game().flow.*way)(); // as if the button were pressed twice
        Wait(200);
        return GameController::THIS ? Game().song->id : Scenes::ActiveName();
    };
    Begin();
    // Asked before moving on, because the answer depends on the song being played.
    std::string next = level.GetNextSong()->id;
    EXPECT_EQ(go(&BattleFlow::NextLevel), next);
    EXPECT_EQ(go(&BattleFlow::PreviousLevel), song->id);

    // The last song of a story week leads into the next one.
    SongList week = level.GetWeekSong(song->week);
    SongSeries::ins->StartGame(GameMode::StoryMode, week.back()->id);
    Scenes::Load("Game");
    Wait(30);
    next = level.GetNextSong()->id;
    // The song must still be unplayed here, or the check after the move would prove nothing.
    ASSERT_FALSE(PlayerDataKeys::IsSongPlayedInStory(next));
    EXPECT_EQ(go(&BattleFlow::NextLevel), next);
    EXPECT_TRUE(PlayerDataKeys::IsSongPlayedInStory(next));
}

// Rising notes last from song to song, as far as the player has unlocked them.
TEST_F(BattleFlowTest, TheNextSongRisesWhereThatIsOpen) {
    Begin();
    for (bool isLocked : {false, true}) {
        SCOPED_TRACE(isLocked);
        GameConfig::IS_LOCK_NOTE_UP = isLocked;
        SongSeries::ins->StartGame(GameMode::FreePlayNoteUp, song->id);
        Scenes::Load("GameDownToUp");
        Wait(30);
        Game().flow.NextLevel();
        Wait(200);
        EXPECT_NE(Game().song, song);
        // Where rising notes are locked, the next song still opens, but in ordinary free play.
        EXPECT_EQ(CurrentPlay::ins->gameMode(), isLocked ? GameMode::FreePlay : GameMode::FreePlayNoteUp);
    }
}

// What has been played before the player died counts no second time.
TEST_F(BattleFlowTest, ARevivedPlayerDoesNotDieAtTheSamePlaceAgain) {
    constexpr double DEATH = 29.9;
    Begin();
    Health& health = Game().health;
    // Each opponent's note costs one point and the player's hits give none back, so health tells
    // exactly how many notes have counted.
    Game().damage.enemyDamage = 1;
    Game().rules.isHealedByHits = false;
    Game().flow.onRevivalOffer.Add(&Game(), [] { Game().flow.Revival(false); });
    Play(DEATH - 4);
    // The stage does something in place of one of the opponent's notes.
    auto* bell = new SceneObject("Bell", Scenes::Root());
    auto& chart = Game().musicController->levelData.boxes;
    // The first opponent's note in the last second before the death, so it is passed once before
    // it and once again after the revival.
    auto rung = std::ranges::find_if(chart, [](auto& note) { return note.start_time > DEATH - 1 && !note.mustHitSection; });
    ASSERT_LT(rung->start_time, DEATH);
    rung->note_tag = "bell";
    NoteEventItem ring;
    ring.eventType = NoteEventType::GENERATE_NOTE;
    ring.noteTag = "bell";
    // The event takes the note's place, so the listener below must never see that note sung.
    ring.ignoreGenerateNote = true;
    ring.onTrigger.actions = {{bell, std::string(Action::SET_ACTIVE), true}};
    EventHandler::ins->AppendNoteEventListener({ring});
    for (bool isAgain : {false, true}) {
        int sung = 0;
        // Bell and health start alike in both turns, so any difference comes from the revival.
        bell->SetActive(false);
        health.SetPlayerHealth(10);
        Game().hits->onTouchBox.Add(bell, [&](BoxBase* note) {
            sung += note->isOpponent;
            EXPECT_NE(note->boxBaseData, &*rung);
        });
        Play(DEATH);
        // The listener refers to this turn's own count and must be gone before the turn ends.
        Game().hits->onTouchBox.Remove(bell);
        EXPECT_GT(sung, 0);
        EXPECT_EQ(bell->IsActive(), !isAgain);
        // Three notes sung leave 7 the first time. The second time they are sung again, but health
        // stays at 10 and the bell stays silent.
        EXPECT_EQ(health.currentHealth, isAgain ? 10 : 10 - sung);
        if (isAgain) break;
        // Takes all health at once. The listener added above accepts the revival, and the loop
        // waits until play goes on.
        health.Decrease(999);
        while (Game().gameState != GameController::PLAYING) Wait(1);
    }
}

TEST_F(BattleFlowTest, AnotherSoundOutputInAPauseBringsItsDelayAndCostsNoNote) {
    std::string devices = folder / "devices";
    ASSERT_TRUE(Files::WriteWhole(devices, "N: Name=\"Garage 300 (AVRCP)\"\n"));
    // Delays are stored per kind of output in milliseconds, while the clock counts in seconds: 200
    // becomes 0.2.
    SettingController::SetTimeNoteDelay(0, "");
    SettingController::SetTimeNoteDelay(200, "bluetooth");
    Begin();
    Play(21);
    EXPECT_NEAR(Game().clock.delay, 0, 1e-6);
    Game().PauseGame();
    // The device appears during the pause, so its delay has to be picked up on resuming.
    BluetoothAudioDetector::deviceList = devices;
    Game().ResumeGame();
    EXPECT_NEAR(Game().clock.delay, 0.2, 1e-6);
    // Finds a player's note whose time has come in the song but which is still untouched, because
    // its sound reaches the ear later.
    auto waitsForEar = [](BoxBase* note) {
        return !note->isOpponent && !note->isTouched && note->boxBaseData->start_time < Game().clock.songTime;
    };
    while (std::ranges::none_of(Game().notes.live, waitsForEar)) Wait(1);
    Game().PauseGame();
    // Without the delay such a note is suddenly up to 0.2 seconds late. It must still be playable
    // and not count as missed.
    BluetoothAudioDetector::deviceList.clear();
    Game().ResumeGame();
    EXPECT_NEAR(Game().clock.delay, 0, 1e-6);
    Play();
    EXPECT_EQ(Game().Score().missCount, 0);
}
