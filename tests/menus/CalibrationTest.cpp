/*
 * Checks that the measured delay of the player's touches is the one that the battle needs.
 * FindDelay is tried alone first; then a simulated player who goes by his ears takes both
 * calibration tests on the setting screen, and the stored delay is used in a real battle. There,
 * touches that are late by the same time have to hit the middle of the notes.
 */
#include "battle/SongTest.h"
#include "core/SettingController.h"
#include "engine/platform/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "menus/calibration/DelayTest.h"
#include "menus/calibration/FindDelay.h"
#include "menus/settings/SettingScreen.h"
#include "songs/chart/LevelData.h"
#include <cmath>

TEST(FindDelayTest, FiveTouchesHaveToAgree) {
    // The distances are 0.3, 0.32, 0.9, 0.28 and 0.3, so only four of the five agree. The touch at
    // 10.3 adds the fifth, and 4.9 is left out of the result.
    std::vector<double> notes{0, 2, 4, 6, 8, 10}, touches{0.3, 2.32, 4.9, 6.28, 8.3};
    EXPECT_FALSE(FindDelay(notes, touches));
    touches.push_back(10.3);
    EXPECT_NEAR(FindDelay(notes, touches).value_or(0), 0.3, 0.01);
}

// Somebody who goes by his ears alone: he touches so many seconds after a note's place in the song.
struct Listener : TouchSource {
    explicit Listener(double late) : late(late) {}

    void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override {
        // The bot counts from the delayed notes, so the battle's own delay is taken off again.
        // With a delay that fits, the difference is zero.
        BotTouches(late - battle.clock.delay).Read(battle, until, touches);
    }

    double late;
};

// Not all of the notes, and never quite in time.
static void PlayAlong(const DelayTest& test, const std::vector<double>& notes, double late) {
    Vec place = Canvas::ToPixels() * test.btnTouch->WorldAt();
    double before = 0;
    int touches = 0;
    for (int frame = 0; frame < 60 * 20; frame++) {
        Engine::Step(1. / 60);
        double now = test.SongTime();
        for (std::size_t i = 0; i < notes.size(); i++) {
            // The sine moves the touch by up to 0.02 seconds either way, in a manner that is the
            // same in each run.
            double touch = notes[i] + late + 0.02 * std::sin(double(i + touches));
            // Every fourth note is left out, and a touch is made only in the frame whose span from
            // before to now contains it.
            if (i % 4 == 3 || touch <= before || touch > now) continue;
            float age = float(now + 1. / 60 - touch); // the next frame gets the touch
            Input::Put({0, Touch::BEGAN, place, age});
            Input::Put({0, Touch::ENDED, place, 0});
            touches++;
        }
        before = now;
    }
}

TEST_F(SongTest, AMeasuredDelayLetsThePlayerHitTheMiddleOfTheNotes) {
    GameConfig::DELAY_TIME_PLAY_MUSIC = 0.05f;
    GameConfig::DELAY_TIME_CUSTOM_DEFAULT = 0.175f;
    LevelData song;
    song.Init("tutorial", {});
    std::vector<double> sung;
    for (auto& note : song.boxesOriginal) sung.push_back(note.start_time);

    for (int delay : {-50, 120, 500}) {
        SCOPED_TRACE(delay);
        // The two settings above add up to 0.225 seconds, and the player's own delay in
        // milliseconds comes on top: 120 gives 0.345.
        double late = 0.225 + delay / 1000.;
        Open(Nobody);
        Play(21);
        GameController::THIS->PauseGame();
        SceneObject* screen = Resources::Spawn("SettingScreen", Scenes::FindObject("Hud"));
        Engine::Step(0.02);
        for (const char* name : {"BellTest", "SongTest"}) {
            // 300 is far from all three expected delays, so a calibration that stores nothing
            // can't pass.
            SettingController::SetTimeNoteDelay(300, "");
            screen->Get<SettingScreen>()->OpenScreen(Join("calibration/", name));
            for (int i = 0; i < 30; i++) Engine::Step(1. / 60);
            SceneObject* panel = Scenes::FindObject(name)->Find("Panel");
            PlayAlong(*panel->Get<DelayTest>(), std::string(name) == "SongTest" ? sung : std::vector<double>{0, 2}, late);
            panel->Find("Done")->Get<Button>()->Click();
            for (int i = 0; i < 30; i++) Engine::Step(1. / 60);
            EXPECT_NEAR(SettingController::GetTimeNoteDelay(""), delay, 10) << name;
        }
        Open([late] { return std::make_unique<Listener>(late); });
        Play();
        EXPECT_NEAR(GameController::THIS->clock.delay, late, 0.011);
        EXPECT_GT(GameController::THIS->Score().perfectCount, 10);
        EXPECT_EQ(Counts(), Join(GameController::THIS->Score().perfectCount, " 0 0 0 0"));
    }
}
