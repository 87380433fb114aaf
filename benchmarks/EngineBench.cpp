/*
 * Measures the engine with 2,000 sprites in motion, then with cloned templates and with a scene
 * being opened. Drifting sets up a screen, a camera and the sprites, and takes them down again
 * when a benchmark ends. Step runs only the logic, Gather only the collecting and painting, and
 * WholeFrame everything up to the presented picture. BareLoop draws a comparable load with SDL
 * alone, which gives the others a figure to be compared with.
 */
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Gathering.h"
#include "engine/draw/Painter.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/platform/Screen.h"
#include "songs/LevelController.h"
#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>
#include <cstdlib>
#include <filesystem>
#include <unistd.h>

// What the engine costs. The figures of the first two belong together: a frame of 2,000 moving sprites without the graphics
// library.

namespace {
// Sizes the buffers of BareLoop too, so that both sides draw the same number.
constexpr int SPRITES = 2000;

class Drifter : public Component {
public:
    Vec speed;

    void Update() override {
        object->at += speed * Time::dt;
        // With steps of equal length, the step after the turn leads back to the last place inside,
        // so a sprite can't get stuck beyond the edge.
        if (std::abs(object->at.x) > 2.8f) speed.x = -speed.x;
        if (std::abs(object->at.y) > 5) speed.y = -speed.y;
    }
};

COMPONENT(Drifter, Component);

Asset<Sprite> SoftSquare() {
    auto sprite = std::make_shared<Sprite>();
    // Four bytes for each pixel, all 128: half transparent, so overlapping sprites have to be
    // blended.
    sprite->texture = std::make_shared<Texture>(64, 64, Texture::Pixels(64 * 64 * 4, 128));
    sprite->cut = {{0, 0}, {1, 1}};
    sprite->size = {40, 40};
    sprite->pivot = {20, 20};
    return sprite;
}

// A scene of drifting sprites, with a screen of the given kind.
class Drifting {
public:
    explicit Drifting(Screen::Kind kind) {
        std::string error;
        if (!Screen::Open(kind, 720, 1280, error)) LogError(error);
        Engine::Start(Engine::SIMULATED);
        (new SceneObject("Camera", Scenes::Root()))->Add<Camera>();
        // One sprite for all, so they share a single texture.
        Asset<Sprite> sprite = SoftSquare();
        for (int i = 0; i < SPRITES; i++) {
            auto* o = new SceneObject("Drifter", Scenes::Root());
            // Fifty in a row, forty rows; i / 50 is a whole number on purpose. Sprite 1234 is in
            // column 34 of row 24, at (0.9, 0.8). All start within the limits at which Drifter
            // turns.
            o->at = {float(i % 50) / 10 - 2.5f, float(i / 50) / 5 - 4};
            o->Add<SpriteRenderer>()->sprite = sprite;
            o->Add<Drifter>()->speed = {float(i % 7) - 3, float(i % 11) - 5};
        }
        // The first frame of the new objects is over before anything is timed.
        Engine::Step(1.0 / 60);
    }

    ~Drifting() {
        Engine::Stop();
        Screen::Close();
    }
};

void Step(benchmark::State& state) {
    Drifting scene(Screen::NONE);
    for (auto _ : state) Engine::Step(1.0 / 60);
}

BENCHMARK(Step)->Name("2000 sprites: step")->Unit(benchmark::kMicrosecond);

void Gather(benchmark::State& state) {
    Drifting scene(Screen::HIDDEN);
    Gathering gathering;
    Painter painter;
    for (auto _ : state) {
        state.PauseTiming(); // what was gathered goes to the graphics library
        // Comes before Begin, so each pass hands over the picture of the one before. In the first
        // pass nothing has been painted yet.
        painter.Finish();
        state.ResumeTiming();
        painter.Begin({720, 1280});
        gathering.Collect();
        gathering.Paint(painter);
    }
    // The last pass has no successor to hand its picture over, and the screen closes when `scene`
    // goes.
    painter.Finish();
}

BENCHMARK(Gather)->Name("2000 sprites: gathering")->Unit(benchmark::kMicrosecond)->Iterations(500);

void WholeFrame(benchmark::State& state) {
    Drifting scene(Screen::HIDDEN);
    for (auto _ : state) {
        Engine::Step(1.0 / 60);
        Screen::Present();
    }
    // Taken from the last picture only, not added up over the iterations.
    state.counters["calls"] = Screen::LastPicture().Calls();
    state.counters["quads"] = Screen::LastPicture().Quads();
}

BENCHMARK(WholeFrame)->Name("2000 sprites: whole frame")->Unit(benchmark::kMicrosecond)->UseRealTime();

// The same picture without an engine: the floor under the figure above.
void BareLoop(benchmark::State& state) {
    std::string error;
    if (!Screen::Open(Screen::HIDDEN, 720, 1280, error)) return state.SkipWithError(error.c_str());
    SDL_Texture* texture = SoftSquare()->texture->Use();
    std::vector<SDL_Vertex> corners(SPRITES * 4);
    std::vector<int> indices;
    // Two triangles for each sprite that share the corners 0 and 2. The second sprite gets 4, 5,
    // 6, 6, 7, 4.
    for (int i = 0; i < SPRITES * 4; i += 4)
        for (int corner : {0, 1, 2, 2, 3, 0}) indices.push_back(i + corner);
    int frame = 0;
    for (auto _ : state) {
        frame++;
        for (int i = 0; i < SPRITES; i++) {
            // Sprites differ in speed by their index, and the remainder brings them back to the
            // start. In frame 2, sprite 10 is at x = (370 + 2 * 3) % 680 = 376.
            float x = float((i * 37 + frame * (i % 7)) % 680), y = float((i * 91 + frame * (i % 11)) % 1240), size = 51.2f;
            for (int c = 0; c < 4; c++) {
                // Goes round the square: (0,0), (1,0), (1,1), (0,1). The indices above rely on
                // this order.
                float u = c == 1 || c == 2, v = c > 1;
                corners[i * 4 + c] = {{x + u * size, y + v * size}, {255, 255, 255, 255}, {u, v}};
            }
        }
        SDL_SetRenderDrawColor(Screen::Renderer(), 0, 0, 0, 255);
        SDL_RenderClear(Screen::Renderer());
        SDL_RenderGeometry(Screen::Renderer(), texture, corners.data(), int(corners.size()), indices.data(), int(indices.size()));
        SDL_RenderPresent(Screen::Renderer());
    }
    Screen::Close();
}

BENCHMARK(BareLoop)->Name("2000 sprites: bare SDL loop")->Unit(benchmark::kMicrosecond)->UseRealTime();

void Clone(benchmark::State& state) {
    Engine::Start(Engine::SIMULATED);
    auto* original = new SceneObject("Template");
    Asset<Sprite> sprite = SoftSquare();
    // Every fourth part hangs on the original, the others on its latest child: 5 children and 14
    // grandchildren, 20 objects with the original.
    for (int i = 0; i < 19; i++)
        (new SceneObject("Part", i % 4 ? original->Children().back().get() : original))->Add<SpriteRenderer>()->sprite = sprite;
    for (auto _ : state) {
        original->Clone(nullptr)->Destroy();
        Engine::Step(1.0 / 60);
    }
    original->DestroyNow();
    Engine::Stop();
}

BENCHMARK(Clone)->Name("template of 20 objects: made and destroyed, with an empty frame")->Unit(benchmark::kMicrosecond);

// From the call to the first picture.
void OpenScene(benchmark::State& state) {
    std::string error;
    Resources::Open(std::filesystem::canonical("/proc/self/exe").parent_path() / "../content");
    if (!Screen::Open(Screen::HIDDEN, 720, 1280, error)) return state.SkipWithError(error.c_str());
    Engine::Start(Engine::SIMULATED);
    (new SceneObject("LevelController", Scenes::KeptRoot()))->Add<LevelController>();
    // Lets LevelController have a frame before the first scene is loaded.
    Engine::Step(1.0 / 60);
    for (auto _ : state) {
        Scenes::Load("Home");
        Engine::Step(1.0 / 60);
        Engine::Step(1.0 / 60);
        Screen::Present();
    }
    Engine::Stop();
    Screen::Close();
}

BENCHMARK(OpenScene)->Name("start screen opened")->Unit(benchmark::kMillisecond);
} // namespace

// The other benchmark files have no main function, and a second one in the same program wouldn't
// link.
BENCHMARK_MAIN();
