/*
 * Sets up the whole game without a window and with simulated time, so that a test can play a song
 * frame by frame. Open sets the touch source and the part, loads the song and waits for its notes;
 * Play then steps frames up to a song time or the end, while Wait steps them for a given time.
 * Logged errors are collected throughout, and the destructor expects that none is left. Bot and
 * Nobody supply the fingers.
 */
#pragma once
#include "TestContent.h"
#include "battle/DirectPlay.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/display/HealthBar.h"
#include "battle/touch/BotTouches.h"
#include "core/LevelContext.h"
#include "core/config/GameConfig.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/debug/Console.h"
#include "engine/platform/Screen.h"
#include "engine/sound/Sound.h"
#include "songs/Change.h"
#include "songs/LevelController.h"
#include <fstream>
#include <gtest/gtest.h>

// A quarter of a minute of a real song.
class SongTest : public testing::Test {
protected:
    using Step = std::function<double()>; // the length of the next frame

    SongTest() {
        std::string error;
        Resources::Open(content.path);
        Files::Open(folder / "files");
        Screen::Open(Screen::NONE, 540, 960, error);
        Sound::Open(true, error);
        // Without these delays and the start animation, the song begins without extra waiting.
        GameConfig::DELAY_TIME_PLAY_MUSIC = GameConfig::DELAY_TIME_CUSTOM_DEFAULT = 0;
        GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 0;
        Log::Listen([this](Log::Level level, std::string_view text) {
            if (level == Log::ERROR) errors += Join(text, "\n");
        });
        Engine::Start(Engine::SIMULATED);
        (new SceneObject("LevelController", Scenes::KeptRoot()))->Add<LevelController>();
        Engine::Step(0.01);
    }
    ~SongTest() override {
        // A test that provokes an error has to clear the text before it ends.
        EXPECT_EQ(errors, "");
        Engine::Stop();
        Sound::Close();
        // The listener writes to this fixture, so it has to go before the fixture does.
        Log::Listen(nullptr);
        Settings::DeleteAll();
        if (Screen::IsOpen()) Screen::Close();
    }

    void AddContent(const std::string& file, std::string_view text) {
        content.Write(file, text);
        // Opened again so that the new or replaced file is found.
        Resources::Open(content.path);
    }
    void LeaveOneNote(double time, bool isPlayers) { // the hard song has no others then
        AddContent("Level/rooftop-relay-hard.json",
                   Join(R"({ "bpm": 128, "num_note": 1, "track_1": [{ "notes": [[{ "note_id": 1, "start_time": )", time,
                        R"(, "mustHitSection": )", isPlayers ? "true" : "false", " }]] }] }"));
    }
    static void Load(const std::string& song, const char* difficulty, const char* scene = "") { // until its notes are there
        Result opened = DirectPlay::Open(song, difficulty, scene);
        ASSERT_TRUE(opened) << opened.error;
        Engine::Step(0.01);
        // Gives the level at most 200 frames, two seconds, to load.
        for (int frame = 0; frame < 200 && !GameController::THIS->isLevelLoaded; frame++) Engine::Step(0.01);
    }
    void Open(std::function<std::unique_ptr<TouchSource>()> source, const char* difficulty = "hard", int from = 20, int to = 36,
              const std::string& song = "rooftop-relay") {
        // The source and the part are set before the scene loads, while the listeners can only be
        // removed afterwards, when there is a GameController.
        GameController::makeTouchSource = std::move(source);
        ChoosePart(from, to);
        Load(song, difficulty);
        if (!isAskedToGoOn) LoseAtOnce();
    }
    // A part of the song in a scene that has another battle, or gives the usual one other fields.
    void OpenMode(const std::string& battle, std::string_view fields = "{}", std::string_view more = "") {
        // Builds a scene on top of the usual one: `battle` names the component added to its Battle
        // object, `fields` holds that component's values as JSON, and `more` is put after that
        // child as it stands.
        AddContent("scenes/Mode.json", Join(R"({ "use": "scenes/Game", "children": [{ "name": "Battle", ")", battle, R"(": )",
                                            fields, " }", more, "] }"));
        ASSERT_TRUE(DirectPlay::Open("rooftop-relay", "hard", "Mode"));
        Engine::Step(0.01);
        ChoosePart(40, 60); // the scene is none that the game knows, so it counts as a menu
        for (int frame = 0; frame < 100 && !GameController::THIS->isLevelLoaded; frame++) Engine::Step(0.01);
        if (!isAskedToGoOn) LoseAtOnce();
    }
    static void LoseAtOnce() {
        // With nobody listening, a defeat isn't held up by an offer to go on.
        GameController::THIS->flow.onGameOver.RemoveListeners();
        GameController::THIS->flow.onRevivalOffer.RemoveListeners();
    }
    void Play(
        double until = 1000, const Step& next = [] { return 1. / 60; }) {
        // Ends at the wanted song time, at the end of the song or after 20000 frames, so a song
        // that stands still can't hang the test. At the usual step that is about 333 seconds.
        for (int frame = 0; frame < 20000 && !DirectPlay::IsOver(); frame++) {
            if (GameController::THIS && GameController::THIS->clock.songTime >= until) return;
            Engine::Step(next());
        }
    }
    static void Wait(double seconds) { // runs frames even while the song stands still
        // The small remainder absorbs rounding: 0.2 seconds make ten steps, not eleven.
        for (; seconds > 0.001; seconds -= 0.02) Engine::Step(0.02);
    }
    static std::string Counts() {
        auto& game = *GameController::THIS;
        return Join(game.Score().perfectCount, " ", game.Score().goodCount, " ", game.Score().coolCount, " ",
                    game.Score().badCount, " ", game.Score().missCount);
    }

    TestFolder folder;
    TestContent content;
    std::string errors;
    bool isAskedToGoOn = false; // after a defeat; else the song is lost without a word
};

inline std::function<std::unique_ptr<TouchSource>()> Bot(double shift = 0) {
    // Makes a new bot on each call. The shift is in seconds, so 0.07 means 70 ms off the note's
    // time.
    return [shift] { return std::make_unique<BotTouches>(shift); };
}
// Is itself the maker of a source, so it is passed without parentheses, unlike Bot().
inline std::unique_ptr<TouchSource> Nobody() {
    struct None : TouchSource {
        void Read(const Battle&, double, std::vector<BattleTouch>&) override {}
    };
    return std::make_unique<None>();
}
