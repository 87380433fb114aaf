#include "GameRun.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "core/StartOptions.h"
#include "core/storage/GameIntroStorage.h"
#include "core/storage/InUseSlot.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/platform/FramePacer.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/sound/Sound.h"
#include "menus/songs/LaunchSong.h"
#include "songs/Catalogue.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CustomObjectCacheManager.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <benchmark/benchmark.h>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <future>
#include <unistd.h>

// How long a player waits, by the clock on the wall.

namespace {
namespace fs = std::filesystem;

// From the call until the first picture of the start screen is on the disk. What the program still reads then, for the player's
// way on, doesn't count.
void ColdStart(benchmark::State& state) {
    fs::path data = fs::temp_directory_path() / Join("zuvo-bench-", getpid()), shot = data / "shot.png";
    std::string game = fs::canonical("/proc/self/exe").replace_filename("zuvo");
    fs::create_directories(data);
    Settings::Open(data / "settings");
    GameIntroStorage::MarkIntroSeen("intro:opening"); // it would come before the start screen
    if (!Settings::Save()) return state.SkipWithError("nothing can be stored");
    Settings::Open("");
    for (auto _ : state) {
        fs::remove(shot);
        auto start = std::chrono::steady_clock::now();
        auto run = std::async([&] {
            return std::system(
                Join("'", game, "' --after 0.01 --data '", data.string(), "' --shot '", shot.string(), "'").c_str());
        });
        while (!fs::exists(shot) && run.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) {
        }
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        if (run.get() != 0) return state.SkipWithError("the game doesn't start");
    }
    fs::remove_all(data);
}

BENCHMARK(ColdStart)
    ->Name("wait: from a cold start to the start screen")
    ->Iterations(1)
    ->Repetitions(5)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

// The last of each kind, and other singers.
void ChooseEverything() {
    auto choose = [](const InUseSlot& slot, const Asset<CharacterResourceCollection>& all) {
        Settings::SetText(slot.Key(), all->characterResources.back().id);
    };
    for (CharacterRole role : {CharacterRole::Boyfriend, CharacterRole::Opponent, CharacterRole::Girlfriend})
        choose(SelectedCharacterResource::SlotOf(role), SelectedCharacterResource::Instance()->GetCollection(role));
    for (CosmeticKind kind : COSMETIC_KINDS)
        choose(SelectedCosmetics::SlotOf(kind), SelectedCosmetics::Instance()->GetCollection(kind));
    CustomObjectCacheManager::Instance()->PreloadAll();
}

// From the touch to the count-in, with the loading screen that comes and goes between them. The counters tell the longest frame
// on the way there, and on that from the song's end to its result, in milliseconds.
void StageOpens(benchmark::State& state) {
    std::string error;
    Resources::Open(fs::canonical("/proc/self/exe").parent_path() / "../content");
    Screen::Open(Screen::HIDDEN, 540, 960, error);
    Sound::Open(true, error);
    GameRun::Start({}, fs::temp_directory_path() / "zuvo-bench", false);
    FramePacer pacer(60);
    double longest = 0;
    auto step = [&] {
        double dt = pacer.AwaitFrame(Input::ReadEvents);
        auto start = std::chrono::steady_clock::now();
        Engine::Step(dt);
        pacer.MarkDrawn();
        Screen::Present();
        longest = std::max(longest, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    };
    SongRef song = Catalogue::ins->listAllSong[state.range()]; // the market's aren't open each week
    if (state.range(1)) ChooseEverything();
    Scenes::Load(SceneNames::SCENE_MODE_SELECT());
    for (int i = 0; i < 60; i++) step();
    longest = 0;
    for (auto _ : state) {
        LaunchSong(song, GameMode::FreePlay, {});
        auto isThere = [](auto& battle) { return battle && battle->isLevelLoaded && battle->musicController->CanStartGame(); };
        while (!isThere(GameController::THIS)) step();
    }
    while (GameController::THIS->gameState != GameController::PLAYING) step();
    state.counters["in"] = std::exchange(longest, 0);
    GameController::THIS->flow.EndSong();
    while (GameController::THIS) step();
    for (int i = 0; i < 60; i++) step();
    state.counters["out"] = longest;
    state.SetLabel(song->id + (state.range(1) ? ", with everything else chosen" : ""));
    Settings::DeleteAll();
    GameRun::End();
    Sound::Close();
    Screen::Close();
}

BENCHMARK(StageOpens)
    ->Name("wait: from a tap on play to the stage")
    ->ArgsProduct({benchmark::CreateDenseRange(0, 6, 1), {0, 1}})
    ->Iterations(1)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);
} // namespace
