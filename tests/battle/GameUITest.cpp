/*
 * Plays real songs in a battle scene, stepping the engine by hand, and compares what the display
 * shows with the controller's state. The helpers look up the running controller and display at
 * every call, so a test can open another song and go on using them; a battle scene has to be open
 * first. Most tests open a song, play to a given second, cause one event and wait for the display
 * to follow. Where a scene is replaced, a Ref to the old display tells when it is gone.
 */
#include "battle/display/GameUI.h"
#include "battle/PreGameOverController.h"
#include "battle/SongTest.h"
#include "battle/display/hits/ComboTextEffect.h"
#include "battle/notes/TapAreaController.h"
#include "core/SettingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Time.h"
#include "engine/debug/Console.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "engine/ui/Button.h"
#include "songs/Change.h"
#include "stage/cosmetics/IntroData.h"
#include <regex>

class GameUITest : public SongTest {
protected:
    static GameController& Game() { return *GameController::THIS; }

    static GameUI& Ui() { return *Scenes::Find<GameUI>(); }

    static SceneObject& Menu() { return *Ui().object->Find("PauseMenu"); }

    // The path is looked up below the given parent, and the click goes straight to the button, so
    // no position on the screen matters.
    static void Tap(SceneObject& parent, const char* button) { parent.Find(button)->Get<Button>()->Click(); }

    // Takes out the colour tags only, so a test compares words: "<color=#00ff00>AUTO PLAY</color>"
    // becomes "AUTO PLAY".
    static std::string Info() { return std::regex_replace(Ui().textInfo->text, std::regex("</?color[^>]*>"), ""); }
};

// However long the notes need for their way, and also where the song was held just before it began.
TEST_F(GameUITest, EachWordOfTheCountInHasItsBeatBeforeTheMusic) {
    // A case names only what differs from the hard song at its start. The frame lengths matter
    // because words and music are noticed only at the end of a step.
    struct {
        const char *song = "rooftop-relay", *difficulty = "hard", *scene = "";
        double frame = 1. / 60; // seconds
        bool isPaused = false;
        int from = 0; // second at which the play begins
    } const cases[] = {{.frame = 1. / 120},
                       {.difficulty = "easy", .frame = 1. / 15},
                       {.song = "paper-lanterns"},               // a slower song
                       {.song = "tin-roof-thunder", .from = 48}, // the tempo there isn't that of the song's start
                       {.difficulty = "easy", .scene = "GameTwoBopster"},
                       {.difficulty = "easy", .scene = "GameTwoBopster", .isPaused = true},
                       {.difficulty = "easy", .scene = "GameCharTestSimulator", .isPaused = true}};

    for (auto& c : cases) {
        SCOPED_TRACE(Join(c.song, " ", c.difficulty, " ", c.scene, c.isPaused ? " with a pause" : ""));
        ChoosePart(c.from, 0);
        ASSERT_TRUE(DirectPlay::Open(c.song, c.difficulty, c.scene));
        Engine::Step(0.01);
        // The song is already in play, is held for a second and then resumed, so what the loop
        // below sees is the count-in that follows a pause.
        if (c.isPaused) {
            while (Game().gameState != GameController::PLAYING) Engine::Step(c.frame);
            Wait(1);
            Game().PauseGame();
            Wait(1);
            Game().ResumeGame();
        }
        std::string last, seen;
        std::vector<double> moments;
        // Zero stands for "no music yet". The loop goes on for one game second after the music
        // starts, so that a word coming too late is still recorded.
        double heard = 0;
        while (!heard || Time::game < heard + 1) {
            Engine::Step(c.frame);
            std::string now;
            // Names of words active together are run together, so an overlap such as "ReadySet"
            // would spoil the expected text.
            for (auto& word : Ui().gStartGameCountDown->object->Children())
                if (word->IsActiveInScene()) now += word->name;
            if (now != last && !now.empty()) {
                moments.push_back(Time::game);
                seen += now + " ";
            }
            // Also taken over when no word is shown. A word that vanished and came back would thus
            // be recorded twice.
            last = now;
            bool isUnderWay = Game().gameState != GameController::PREPARING;
            if (!heard && isUnderWay && Game().musicController->GetCurrentTimePlay() >= Game().clock.musicStart)
                heard = Time::game;
        }
        EXPECT_EQ(seen, "Ready Set Go ");
        // "Ready" is due three beats before the music, "Set" two and "Go" one: at 0.5 seconds a
        // beat that is 1.5, 1 and 0.5. One frame of tolerance is needed since both moments are
        // rounded to steps.
        for (std::size_t i = 0; i < moments.size(); i++)
            EXPECT_NEAR(heard - moments[i], double(3 - i) * Game().musicController->timePerBeat(), c.frame + 0.01);
    }
}

TEST_F(GameUITest, TheInfoLineTellsHowTheSongGoes) {
    Open(Bot());
    Play();
    Engine::Step(0.01);
    std::string all =
        Join("Bodo | Rooftop Relay | Speed:x1\nScore:", Game().Score().points, " | Misses:0 | Accuracy:100% | Rating:SFC");
    EXPECT_EQ(Info(), all);
    // The changed choice reaches the text through UpdateScoreInfo. For a bot the line with score,
    // misses and rating gives way to a heading.
    Change(&PlayChoices::isBotPlay, true);
    Ui().UpdateScoreInfo();
    EXPECT_EQ(Info(), "BOT PLAY\nBodo | Rooftop Relay | Speed:x1");
    Change(&PlayChoices::isBotPlay, false);

    // Lists the parts that are switched on, in the fixed order of the array, so one comparison
    // also covers the parts that should be off.
    auto shown = [] {
        std::string names;
        for (const char* part : {"TimeBar", "HealthBar", "Info"})
            if (Ui().object->Find(Join("SafeArea/", part))->IsActive()) names += Join(part, " ");
        return names;
    };
    SettingController::IsShowHUD.Set(false);
    // The display is checked only after ApplySetting, which brings the stored settings to the
    // running battle.
    Game().ApplySetting();
    EXPECT_EQ(shown(), "");
    SettingController::IsShowHUD.Set(true);
    SettingController::IsShowSongLength.Set(false);
    Game().ApplySetting();
    EXPECT_EQ(shown(), "HealthBar Info ");
}

TEST_F(GameUITest, TheDisplayMakesRoomForWhatTheStageShows) {
    Open(Nobody);
    Play(20.2);
    SceneObject& row = *Game().sides[0].row->object;
    // A copy, not a reference: the row moves later and is measured against this place.
    float place = row.at.y;
    auto shown = [&row] {
        // Four digits, in order: the row, the skip button and the two things listed for the start.
        // "0100" means that only the skip button is on.
        return Join(row.IsActive(), Ui().gButtonSkip->IsActive(), Ui().listStartGame[0]->IsActive(),
                    Ui().listStartGame[1]->IsActive());
    };
    Game().animations.onStarted.Raise();
    EXPECT_EQ(shown(), "0100");
    Game().animations.onEnded.Raise();
    EXPECT_EQ(shown(), "1011");
    // The row returns from more than one unit below its place and needs up to 0.6 seconds to slide
    // back.
    EXPECT_LT(row.at.y, place - 1);
    Wait(0.6);
    EXPECT_NEAR(row.at.y, place, 0.01);
}

// A turn is written as its notes: hit, missed, or the opponent's.
TEST_F(GameUITest, ATurnWithoutAMissShowsHowManyNotesItHad) {
    Open(Nobody);
    ComboTextEffect& combo = *Game().comboTextEffectEachTurn;
    // A real note, but with data owned by the test, so the loop can turn it into any note of a
    // turn instead of waiting for a song to bring one.
    BoxBase& note = *Game().boxSquarePrefab->Clone(Game().boxsContainer.Get())->Get<BoxBase>();
    BoxBaseData data;
    note.boxBaseData = &data;
    note.battle = &Game();

    // The number shown counts the player's notes only: "hohhhhhhhhhhhh" has 14 letters, one of
    // them the opponent's, which leaves 13. That case also needs two digits. A miss at the start,
    // in the middle or at the end shows nothing.
    struct {
        std::string turn, shown;
    } const cases[] = {{"hhh", "3"}, {"hmh", ""}, {"mhh", ""}, {"hohhhhhhhhhhhh", "13"}, {"hhm", ""}};

    for (auto& c : cases) {
        // A new turn number for each case keeps the notes and misses of the last one out of the
        // count.
        data.turnIndex++;
        for (std::size_t i = 0; i < c.turn.size(); i++) {
            note.isTouched = c.turn[i] != 'm';
            note.isOpponent = c.turn[i] == 'o';
            // The total can be known only at the last note, so the flag is set for the final
            // letter alone.
            data.isLastNoteOfTurn = i + 1 == c.turn.size();
            combo.CheckAndShowComboInTurn(note);
        }
        Wait(0.4);
        std::string shown;
        // The picture's index in the source list is the digit, so "13" is read from pictures 1 and
        // 3. The scale is asked as well, because digits may be active while their container is
        // shrunk to nothing.
        for (auto& digit : combo.numSprites)
            if (combo.container->scale.x > 0.9f && digit->object->IsActive())
                shown += char('0' + (std::ranges::find(combo.numSpritesSource, digit->sprite) - combo.numSpritesSource.begin()));
        EXPECT_EQ(shown, c.shown) << c.turn;
        Wait(0.6);
        EXPECT_EQ(combo.container->scale.x, 0);
    }
    SettingController::IsShowCombo.Set(false);
    combo.ShowComboText(5);
    Wait(0.4);
    EXPECT_EQ(combo.container->scale.x, 0);
}

TEST_F(GameUITest, ThePauseMenuHoldsTheSongAndLeadsOut) {
    Open(Bot());
    Play(24);
    Tap(*Ui().object, "SafeArea/Pause");
    // Copies taken right after the tap. Both clocks must still show these values after the wait,
    // or notes would run on behind the menu.
    double held = Game().clock.songTime, game = Time::game;
    Wait(1);
    EXPECT_TRUE(Menu().IsActive());
    EXPECT_EQ(Game().clock.songTime, held);
    EXPECT_EQ(Time::game, game);
    Tap(Menu(), "Panel/Continue");
    Wait(0.3);
    EXPECT_FALSE(Menu().IsActive());
    Play();
    // The bot plays to the end with perfect hits only, which shows that the pause shifted no note
    // against the music.
    EXPECT_EQ(Counts(), Join(Game().Score().perfectCount, " 0 0 0 0"));

    struct {
        const char *button, *scene;
    } const ways[] = {{"Panel/Again", "Game"}, {"Panel/Home", "ModeSelect5"}};

    for (auto& way : ways) {
        Open(Bot());
        Play(22);
        // "Again" leads to a scene of the same name, so the name alone wouldn't prove a restart.
        // This reference turns empty once the old display is destroyed; the loop allows 600
        // frames, or ten seconds, for that.
        Ref<GameUI> before = &Ui();
        Tap(*Ui().object, "SafeArea/Pause");
        Wait(0.2);
        Tap(Menu(), way.button);
        for (int i = 0; i < 600 && before; i++) Engine::Step(1. / 60);
        EXPECT_FALSE(before);
        EXPECT_EQ(Scenes::ActiveName(), way.scene);
        EXPECT_EQ(Time::scale, 1);
    }
}

TEST_F(GameUITest, ADefeatHasAScreenOfItsOwn) {
    isAskedToGoOn = true;
    Open(Nobody);
    Play(20.5);
    // Put in place before the defeat and switched off, so that finding it active later can only
    // come from the defeat.
    Ui().gGameOver = new SceneObject("GameOver", Ui().object);
    Ui().gGameOver->SetActive(false);
    Game().health.Decrease(999);
    Wait(4);
    EXPECT_TRUE(Ui().gGameOver->IsActive());
    EXPECT_TRUE(Ui().textInfo->object->IsActive());
    EXPECT_FALSE(Game().healthBar->object->IsActive());
    EXPECT_FALSE(Game().flow.IsResultShown()) << "the player may still go on";
    Ref<GameUI> before = &Ui();
    Ui().OnBtnReplayClick();
    for (int i = 0; i < 600 && before; i++) Engine::Step(1. / 60);
    EXPECT_FALSE(before);
}

// What took the last health is seen in slow motion; the seconds are of the game.
TEST_F(GameUITest, ADefeatShowsItsCauseFirst) {
    using P = PreGameOverController;
    const Colour PLAYERS{0, 0, 1, 1};

    // The seconds run from the defeat to onSongEnded. A missed note or a wrong press has a note to
    // show; a plain loss of health has none and is over sooner.
    struct {
        P::GameOverReason reason;
        bool isNoteShown;
        double seconds;
    } const cases[] = {{P::MISS_NOTE, true, 2.9}, {P::WRONG_NOTE, true, 2.7}, {P::NONE, false, 1.5}};

    for (auto& c : cases) {
        SCOPED_TRACE(c.reason);
        Open(Nobody);
        // For a miss the song simply runs on without fingers until the missed notes have used up
        // the health. The other two defeats are brought about by hand at 20.5.
        Play(c.reason == P::MISS_NOTE ? 1000 : 20.5);
        if (c.reason == P::WRONG_NOTE) {
            // The altered template hangs below an inactive object, so it isn't itself seen as a
            // note. Notes cloned from it elsewhere carry the blue checked below.
            auto* hidden = new SceneObject("Hidden", Game().object);
            hidden->SetActive(false);
            auto* look = Game().boxSquarePrefab->Clone(hidden)->Get<BoxBase>();
            look->iconSpriteList.resize(1); // one picture for all lanes
            look->customColors = {PLAYERS};
            Game().boxSquarePrefab = look->object;
            // One point is left, so a single wrong press is enough.
            Game().health.SetPlayerHealth(1);
            Game().hits->MissPressButton(2);
        } else if (c.reason == P::NONE)
            Game().health.Decrease(999);
        ASSERT_EQ(Game().gameState, GameController::GAME_OVER);
        EXPECT_EQ(P::Instance->gameOverReason, c.reason);

        bool isOver = false, isSlow = false, isNoteShown = false;
        Game().flow.onSongEnded.Add(&Game(), [&] { isOver = true; });
        double start = Time::game;
        while (!isOver && Time::game < start + 10) {
            Engine::Step(1. / 60);
            // Gathered over all frames, since the slow motion has ended by the time the loop is
            // left.
            isSlow |= Time::scale == 0.5f;
            for (auto* note : Game().boxsContainer->GetAllBelow<BoxBase>()) {
                // A note without a battle isn't one in play; it is there to show the cause.
                isNoteShown |= !note->battle;
                // Both colours get the same alpha, so a note that is fading still compares equal.
                if (c.reason == P::WRONG_NOTE && !note->battle) EXPECT_EQ(note->icon->colour.Faded(0), PLAYERS.Faded(0));
            }
        }
        EXPECT_NEAR(Time::game - start, c.seconds, 0.15);
        EXPECT_TRUE(isSlow);
        EXPECT_EQ(isNoteShown, c.isNoteShown);
        EXPECT_EQ(Time::scale, 1);
    }
}

TEST_F(GameUITest, ATouchHurriesTheCauseOfADefeat) {
    isAskedToGoOn = true;
    Open(Nobody);
    Play(20.5);
    Game().health.Decrease(999);
    Wait(0.3);
    // This touch comes too early to count, as if it were still meant for the song: half a second
    // later the slow motion goes on.
    Input::Put({}); // still played
    Wait(0.5);
    EXPECT_EQ(Time::scale, 0.5f);
    Input::Put({});
    // 0.3, 0.5 and 0.4 make 1.2 seconds, less than the 1.5 such a defeat takes untouched, so the
    // screen is there because of the second touch.
    Wait(0.4);
    EXPECT_TRUE(Ui().gGameOver->IsActive());
    EXPECT_EQ(Time::scale, 1);
}

TEST_F(GameUITest, BarsFadeAtTheEndOfASongAndAreThereForWhoGoesOn) {
    Open(Bot());
    Play(21);
    const SceneObject &bar = *Game().healthBar->object, &row = *Game().sides[0].row->object;
    // "shown" is a reference and follows the live alpha; "all" is a copy of the value before any
    // fading. Making both the same kind would empty the checks below.
    const float &shown = Ui().textInfo->colour.a, all = shown;
    Game().flow.Enter(GameController::GAME_OVER);
    Game().animations.onStarted.Raise();
    Wait(0.1);
    EXPECT_TRUE(bar.IsActive() && row.IsActive());
    EXPECT_TRUE(0 < shown && shown < all) << shown;
    Game().animations.onEnded.Raise();
    Wait(0.5);
    EXPECT_TRUE(bar.IsActive() && row.IsActive());
    EXPECT_EQ(shown, all);

    // The state goes back to PLAYING first, so that the song ends as one that was still being
    // played.
    Game().flow.Enter(GameController::PLAYING);
    Game().flow.EndSong();
    Wait(0.1);
    EXPECT_TRUE(bar.IsActive() && row.IsActive());
    // At 0.1 seconds the bars are still there to be seen fading; at 0.5 they and the notes are
    // switched off.
    Wait(0.4);
    EXPECT_FALSE(bar.IsActive() || row.IsActive() || Game().boxsContainer->IsActive());
}

TEST_F(GameUITest, TestersSkipAheadAndLetTheSongPlayItself) {
    Open(Nobody);
    Play(20.5);
    // Moves the song five seconds on, from 20.5 to 25.5. The later counts show no misses for the
    // notes jumped over.
    EXPECT_TRUE(Console::Run("dst 5"));
    EXPECT_TRUE(Console::Run("AutoPlay"));
    Console::isAllowed = false;
    EXPECT_NEAR(Game().clock.songTime, 25.5, 0.1);
    Play();
    EXPECT_GT(Game().Score().perfectCount, 5);
    EXPECT_EQ(Counts(), Join(Game().Score().perfectCount, " 0 0 0 0"));
    EXPECT_TRUE(Ui().textInfo->text.starts_with("<color=#00ff00>AUTO PLAY</color>\n"));
    Open(Nobody);
    // Opening a song switches the automatic play off again, so it doesn't leak into the next one.
    EXPECT_FALSE(GameConfig::AUTO_PLAY);
}
