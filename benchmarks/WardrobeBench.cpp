/*
 * Chooses every item of every list in the selection view and reports the slowest frame and the
 * growth in memory. DrawnFrame does one frame, waits for its drawing and then sleeps, so that
 * background loading gets as much time as it would in play. LooksAtEverything goes through all
 * lists three times, since only a repeated look shows whether memory keeps growing.
 */
#include "GameRun.h"
#include "core/StartOptions.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/platform/Screen.h"
#include "menus/select/CharacterSelect.h"
#include "menus/select/SelectCharacterViewUI.h"
#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>
#include <chrono>
#include <filesystem>
#include <malloc.h>
#include <thread>

// Looking at everything that can be chosen, one thing after another, at the pace of a screen.

namespace {
constexpr double FRAME = 1. / 60;
// About 0.4 seconds, so that what a choice loads late still falls into its own frames.
constexpr int FRAMES = 25; // for each thing

double Megabytes() { // in use; without a card the pictures are among them
    auto held = mallinfo2();
    // The second number is for blocks that malloc maps on their own, as it does with large ones;
    // the first leaves them out.
    return double(held.uordblks + held.hblkhd) / 1e6;
}

double DrawnFrame() { // milliseconds
    SDL_Rect corner{0, 0, 1, 1};
    char pixel[4];
    auto start = std::chrono::steady_clock::now();
    Engine::Step(FRAME);
    SDL_RenderReadPixels(Screen::Renderer(), &corner, 0, pixel, 4); // waits until all is drawn
    // Taken before the sleep, so waiting doesn't count. A frame of 5 ms sleeps for about 12 more,
    // and one that is late doesn't sleep.
    std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    std::this_thread::sleep_until(start + std::chrono::duration<double>(FRAME)); // what is read in the background goes on
    return taken.count();
}

void LooksAtEverything(benchmark::State& state) {
    std::string error;
    Resources::Open(std::filesystem::canonical("/proc/self/exe").parent_path() / "../content");
    Screen::Open(Screen::HIDDEN, 540, 960, error);
    GameRun::Start({}, std::filesystem::temp_directory_path() / "zuvo-bench", false);
    Scenes::Load("ModeSelect5");
    DrawnFrame();
    auto* view = Scenes::Root()->GetBelow<SelectCharacterViewUI>(true);
    view->object->SetActive(true);
    double longest = 0, before = 0;
    for (auto _ : state) {
        // Set anew for each look, so the result compares the last look with the one before. With
        // 300 MB at the start and 420, 425 and 426 after the looks, it is 1.
        before = Megabytes();
        for (auto& entry : view->lists) {
            entry.list->Open();
            DrawnFrame();
            for (std::size_t i = 0; i < entry.list->items.size(); i++) {
                entry.list->OnChosen(entry.list->items[i]);
                for (int frame = 0; frame < FRAMES; frame++)
                    if (double taken = DrawnFrame(); taken > longest) {
                        // Holds over all looks, the first included, and the label names the item
                        // that was shown then.
                        longest = taken;
                        state.SetLabel(entry.list->items[i].Id());
                    }
            }
        }
    }
    state.counters["longest ms"] = longest;
    state.counters["MB more than the look before"] = Megabytes() - before;
    GameRun::End();
    Screen::Close();
}

BENCHMARK(LooksAtEverything)->Name("wardrobe: a look at everything")->Iterations(3)->UseRealTime()->Unit(benchmark::kSecond);
} // namespace
