/*
 * Measures the free play screen with a short and a very long list of songs: opening it, scrolling
 * it and searching it. Hub starts the engine and fills the catalogue up to the wanted number.
 * Enter then loads the mode selection, and OpenFreePlay switches on the screen in it, so they must
 * be called in this order. Every figure includes an engine step, because a change only counts once
 * its frame is done.
 */
#include "core/SceneNames.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/data/Files.h"
#include "engine/platform/Screen.h"
#include "engine/ui/InputField.h"
#include "menus/freeplay/FreePlayTabHeaderControllerNew.h"
#include "menus/songs/ListSongController.h"
#include "songs/LevelController.h"
#include <benchmark/benchmark.h>
#include <filesystem>

// The list of songs, with as many as are named.

namespace {
constexpr double FRAME = 1. / 60;

class Hub {
public:
    explicit Hub(int songs) {
        std::string error;
        Resources::Open(std::filesystem::canonical("/proc/self/exe").parent_path() / "../content");
        Files::Open(std::filesystem::temp_directory_path() / "zuvo-bench");
        Screen::Open(Screen::HIDDEN, 720, 1280, error);
        Engine::Start(Engine::SIMULATED);
        auto* level = (new SceneObject("LevelController", Scenes::KeptRoot()))->Add<LevelController>();
        Engine::Step(FRAME);
        // A copy, so that the catalogue's own list doesn't grow while it is being read.
        auto catalogue = std::make_shared<SongData>(*Catalogue::ins->songData);
        // Adds nothing if there are enough songs already. The catalogue must have at least seven,
        // as the first seven are the patterns. Song 15 is a copy of song 1 with "-15" added to its
        // id and "-2" to its week, so the copies differ in id.
        for (int i = int(catalogue->listSong.size()); i < songs; i++) {
            SongRef song = catalogue->listSong[i % 7]->Copy();
            song->id += Join("-", i);
            song->weekId += Join("-", i / 7);
            catalogue->listSong.push_back(song);
        }
        level->PrepareListSong(catalogue);
    }

    ~Hub() {
        Engine::Stop();
        Screen::Close();
    }

    static void Enter() {
        Scenes::Load(SceneNames::SCENE_MODE_SELECT());
        // The scene gets three frames to settle before the mode is set.
        for (int i = 0; i < 3; i++) Engine::Step(FRAME);
        LevelController::ins->SetGameMode(GameMode::FreePlay);
    }

    static ListSongController& OpenFreePlay() {
        SceneObject* screen = Scenes::FindObject("Hud")->Find("FreePlay");
        screen->SetActive(true);
        Engine::Step(FRAME);
        return *screen->GetBelow<ListSongController>();
    }
};

void Opens(benchmark::State& state) {
    Hub hub(int(state.range()));
    for (auto _ : state) {
        state.PauseTiming();
        // Loads the scene anew, so that each iteration opens a fresh screen and not one that is
        // already active. That isn't timed.
        Hub::Enter();
        state.ResumeTiming();
        state.counters["songs"] = double(Hub::OpenFreePlay().listSongs.size());
    }
}

BENCHMARK(Opens)
    ->Name("free play: opens, with its first picture")
    ->Arg(7)
    ->Arg(2000)
    ->Iterations(100)
    ->Unit(benchmark::kMillisecond);

// Thrown so fast that each frame has other rows.
void Scrolls(benchmark::State& state) {
    Hub hub(int(state.range()));
    Hub::Enter();
    VirtualList& list = *Hub::OpenFreePlay().scroller;
    // A third of a second, so that the work of opening isn't counted as scrolling.
    for (int i = 0; i < 20; i++) Engine::Step(FRAME);
    for (auto _ : state) {
        float next = list.Offset().y + 300;
        // Back to the top when the end is passed: with a range of 1000, 900 is followed by 0. A
        // list with a range under 300 stays at 0.
        list.SetOffset({0, next > list.Range().y ? 0 : next});
        Engine::Step(FRAME);
    }
}

BENCHMARK(Scrolls)->Name("free play: a frame of scrolling")->Arg(7)->Arg(2000)->Iterations(100)->Unit(benchmark::kMillisecond);

void Searches(benchmark::State& state) {
    Hub hub(int(state.range()));
    Hub::Enter();
    Hub::OpenFreePlay();
    auto* tabs = Scenes::Root()->GetBelow<FreePlayTabHeaderControllerNew>();
    for (auto _ : state) {
        // The text has to differ from the one in the field, or there would be nothing new to
        // search: "ro" is followed by "roo", and anything else by "ro".
        tabs->SearchFor(tabs->searchInputField->value == "ro" ? "roo" : "ro");
        Engine::Step(FRAME);
    }
}

BENCHMARK(Searches)->Name("free play: a letter of a search")->Arg(7)->Arg(2000)->Iterations(100)->Unit(benchmark::kMillisecond);
} // namespace
