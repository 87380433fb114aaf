#include "GameRun.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "core/StartOptions.h"
#include "core/storage/InUseSlot.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/platform/FramePacer.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/sound/Sound.h"
#include "menus/songs/PlaySong.h"
#include "songs/LevelController.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CustomObjectCacheManager.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <benchmark/benchmark.h>
#include <cstdlib>
#include <filesystem>

// How long a player waits, by the clock on the wall.

namespace {
namespace fs = std::filesystem;

// The whole program, until the first picture of the start screen is on the disk.
void ColdStart(benchmark::State& state) {
    fs::path data = fs::temp_directory_path() / "zuvo-bench-start";
    std::string game = fs::canonical("/proc/self/exe").replace_filename("zuvo");
    std::string command =
        "'" + game + "' --after 0.01 --data '" + data.string() + "' --shot '" + (data / "shot.png").string() + "'";
    for (auto _ : state)
        if (std::system(command.c_str()) != 0) return state.SkipWithError("the game doesn't start");
}
BENCHMARK(ColdStart)
    ->Name("wait: from a cold start to the start screen")
    ->Iterations(5)
    ->UseRealTime()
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

// From the touch to the count-in, with the loading screen that comes and goes between them.
void StageOpens(benchmark::State& state) {
    std::string error;
    Resources::Open(fs::canonical("/proc/self/exe").parent_path() / "../content");
    Screen::Open(Screen::HIDDEN, 540, 960, error);
    Sound::Open(true, error);
    GameRun::Start({}, fs::temp_directory_path() / "zuvo-bench", false);
    FramePacer pacer(60);
    auto step = [&pacer] {
        Engine::Step(pacer.AwaitFrame(Input::ReadEvents));
        pacer.MarkDrawn();
        Screen::Present();
    };
    SongRef song = LevelController::ins->listAllSong[std::size_t(state.range())]; // the market's aren't open each week
    if (state.range(1)) ChooseEverything();
    Scenes::Load(SceneNames::SCENE_MODE_SELECT());
    for (int i = 0; i < 60; i++) step();
    for (auto _ : state) {
        PlaySong(song, GameMode::FreePlay, {});
        auto isThere = [](auto& battle) { return battle && battle->isLevelLoaded && battle->musicController->CanStartGame(); };
        while (!isThere(GameController::THIS)) step();
    }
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
