/*
 * Measures battles that play themselves: the cost of a frame's logic, of drawing it, and of
 * opening a song. Each benchmark builds a Game, which opens content, files, screen, sound and
 * engine and puts BotTouches in place of real fingers. DirectPlay then opens a song, and
 * Engine::Step moves it on by simulated time, so the song's clock doesn't depend on the machine's
 * speed. The benchmarks watch GameController::THIS to learn how far the battle has come.
 */
#include "battle/DirectPlay.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/touch/BotTouches.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/data/Files.h"
#include "engine/platform/Screen.h"
#include "engine/sound/Sound.h"
#include "songs/LevelController.h"
#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>
#include <chrono>
#include <filesystem>

namespace {
constexpr double FRAME = 1. / 60;

// A game without a window, with perfect fingers.
class Game {
public:
    explicit Game(Screen::Kind kind) {
        std::string error;
        Resources::Open(std::filesystem::canonical("/proc/self/exe").parent_path() / "../content");
        Files::Open(std::filesystem::temp_directory_path() / "zuvo-bench");
        Screen::Open(kind, 720, 1280, error);
        Sound::Open(true, error);
        Engine::Start(Engine::SIMULATED);
        (new SceneObject("LevelController", Scenes::KeptRoot()))->Add<LevelController>();
        Engine::Step(0.01);
        GameController::makeTouchSource = [] { return std::make_unique<BotTouches>(); };
    }

    ~Game() {
        // The engine goes first, while the sound and the screen that its scenes may use are still
        // open.
        Engine::Stop();
        Sound::Close();
        Screen::Close();
    }

    // Steps through loading too: until there is a GameController, its clock can't be asked.
    // Returns at once if the song is already past the time.
    static void PlayTo(double time) {
        while (!GameController::THIS || GameController::THIS->clock.songTime < time) Engine::Step(FRAME, false);
    }
};

// A frame of the hardest song with all that happens in it but the drawing. Its sound is mixed too.
void Frame(benchmark::State& state) {
    Game game(Screen::NONE);
    if (Result opened = DirectPlay::Open("power-line-flight", "hell"); !opened) return state.SkipWithError(opened.error.c_str());
    Game::PlayTo(20);
    for (auto _ : state) {
        Engine::Step(FRAME, false);
        // The measured part is from second 20 to 80, about 3,600 frames. However many iterations
        // the library asks for, the song goes back before it can end, and the jump isn't timed.
        if (GameController::THIS->clock.songTime < 80) continue;
        state.PauseTiming();
        GameController::THIS->SeekToTime(20);
        state.ResumeTiming();
    }
    state.counters["notes hit"] = GameController::THIS->Score().perfectCount;
}

BENCHMARK(Frame)->Name("battle: a frame without drawing")->Unit(benchmark::kMicrosecond);

// What drawing costs with each song's stage, from its first minute. A picture is drawn three times and the shortest counts, so
// that the longest is the song's and not the machine's.
void DrawnFrame(benchmark::State& state, const char* scene) {
    Game game(Screen::HIDDEN);
    std::string song = Catalogue::ins->listAllSong[state.range()]->id;
    if (Result opened = DirectPlay::Open(song, "hard", scene); !opened) return state.SkipWithError(opened.error.c_str());
    Game::PlayTo(1);
    double longest = 0, when = 0;
    SDL_Rect corner{0, 0, 1, 1};
    char pixel[4];
    for (auto _ : state) {
        // Twelve frames are 0.2 seconds of song, so 300 iterations go from second 1 to about 61.
        // These steps aren't in the reported time, which is set by hand below.
        for (int i = 0; i < 12; i++) Engine::Step(FRAME, false);
        // Also the upper limit: a picture that takes longer than a second counts as one second.
        double shortest = 1;
        for (int i = 0; i < 3; i++) {
            auto start = std::chrono::steady_clock::now();
            Screen::Draw();
            SDL_RenderReadPixels(Screen::Renderer(), &corner, 0, pixel, 4); // waits until all is drawn
            std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
            shortest = std::min(shortest, taken.count());
        }
        state.SetIterationTime(shortest);
        // Keeps the song's time with the duration, so that the slow place can be found again.
        if (shortest > longest) longest = shortest, when = GameController::THIS->clock.songTime;
    }
    state.SetLabel(song);
    state.counters["longest ms"] = longest * 1000;
    state.counters["at second"] = when;
}

// The range is an index into listAllSong, which therefore needs at least ten songs.
void EachSong(benchmark::internal::Benchmark* bench) {
    bench->DenseRange(0, 9)->Iterations(300)->UseManualTime()->Unit(benchmark::kMillisecond);
}

BENCHMARK_CAPTURE(DrawnFrame, battle, "")->Name("battle: drawing")->Apply(EachSong);
BENCHMARK_CAPTURE(DrawnFrame, tilehop, "PebblehopGame")->Name("tile hop: drawing")->Apply(EachSong);

// From the choice to the count-in; what has been read stays for the next.
void SongOpened(benchmark::State& state) {
    Game game(Screen::HIDDEN);
    std::string song = Catalogue::ins->listAllSong[state.range()]->id;
    for (auto _ : state) {
        if (Result opened = DirectPlay::Open(song, "hard"); !opened) return state.SkipWithError(opened.error.c_str());
        // The pointer is tested first, since there may be no battle yet in the first frames.
        auto isThere = [](auto& battle) { return battle && battle->isLevelLoaded && battle->musicController->CanStartGame(); };
        while (!isThere(GameController::THIS)) Engine::Step(FRAME);
    }
    state.SetLabel(song);
}

BENCHMARK(SongOpened)
    ->Name("battle: a song opened")
    ->DenseRange(0, 9)
    ->Iterations(1)
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);
} // namespace
