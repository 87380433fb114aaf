/*
 * Gives tests a song that is only 16 seconds long and yet complete, by moving the song's own start
 * and end to 20 and 36. Begin opens it with no part chosen, and PlayToResult runs it until the
 * result is shown, with a listener counting wins and defeats.
 */
#pragma once
#include "battle/SongTest.h"
#include "match/GameActivityCenter.h"

struct ResultListener : Component {
    int won = 0, lost = 0;
    void OnWon(const FinishedSongActivity&) { won++; }
    void OnLost(const LostSongActivity&) { lost++; }
};

// A quarter of a minute that is all of a song: its score counts.
class ShortSongTest : public SongTest {
protected:
    ShortSongTest() {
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
        // Gives the result up to 600 frames, ten seconds, to appear. A failed assertion leaves
        // only this method; the calling test goes on.
        for (int frame = 0; frame < 600 && !Game().flow.IsResultShown(); frame++) Wait(1);
        ASSERT_TRUE(Game().flow.IsResultShown());
        Wait(5);
    }
    // Counts frames and hides the Wait of SongTest, which counts seconds.
    static void Wait(int frames) {
        for (int i = 0; i < frames; i++) Engine::Step(1. / 60);
    }

    SongRef song;
    ResultListener* results = (new SceneObject("Results", Scenes::KeptRoot()))->Add<ResultListener>();
};
