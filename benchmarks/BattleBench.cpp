#include "battle/BotTouches.h"
#include "battle/GameController.h"
#include "battle/SongRun.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/data/Files.h"
#include "engine/platform/Screen.h"
#include "engine/sound/Sound.h"
#include "songs/LevelController.h"
#include <benchmark/benchmark.h>
#include <filesystem>

// A frame of the hardest song with all that happens in it but the drawing, with perfect fingers. Its sound is mixed too.
static void BattleFrame(benchmark::State& state) {
    std::string error;
    Resources::Open(std::filesystem::canonical("/proc/self/exe").parent_path() / "../content");
    Files::Open(std::filesystem::temp_directory_path() / "zuvo-bench");
    Screen::Open(Screen::NONE, 540, 960, error);
    Sound::Open(true, error);
    Engine::Start(Engine::SIMULATED);
    (new SceneObject("LevelController", Scenes::KeptRoot()))->Add<LevelController>();
    Engine::Step(0.01);
    GameController::makeTouchSource = [] { return std::make_unique<BotTouches>(); };
    auto play = [](double until) {
        while (!GameController::THIS || GameController::THIS->clock.songTime < until) Engine::Step(1. / 60, false);
    };
    if (Result opened = SongRun::Open("power-line-flight", "hell"); !opened) return state.SkipWithError(opened.error.c_str());
    play(20);
    for (auto _ : state) {
        Engine::Step(1. / 60, false);
        if (GameController::THIS->clock.songTime < 80) continue;
        state.PauseTiming();
        GameController::THIS->SeekToTime(20);
        state.ResumeTiming();
    }
    state.counters["notes hit"] = GameController::THIS->perfectCount;
    Engine::Stop();
    Sound::Close();
    Screen::Close();
}
BENCHMARK(BattleFrame)->Name("battle: a frame without drawing")->Unit(benchmark::kMicrosecond);
