/*
 * Runs the engine from start to end. Start resets the clocks and flags of the previous run, Step
 * takes one frame through a fixed order from background work and input to updates, drawing and
 * clean-up, and Stop takes everything down. Requests to quit only set flags, which Step doesn't
 * look at, so a frame under way runs to its end.
 */
#include "engine/Engine.h"
#include "engine/Lifecycle.h"
#include "engine/PerRun.h"
#include "engine/Random.h"
#include "engine/Resources.h"
#include "engine/RoutineRunner.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/TweenRunner.h"
#include "engine/Worker.h"
#include "engine/data/DateTime.h"
#include "engine/data/Settings.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Texture.h"
#include "engine/net/HttpRequest.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/OneShots.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Control.h"
#include <atomic>
#include <csignal>

static Engine::Pace pace;
// Atomic, like the signal number, because the signal handler may write it at any moment.
static std::atomic<bool> isQuitting = false;
static std::atomic<int> receivedSignal = 0; // the signal that ended the run; 0: none
static bool isPaused = false, isRestartingWithoutData = false;
static double fixedTime = 0; // seconds for which fixed steps are still due

void Engine::Start(Pace wanted) {
    pace = wanted;
    isQuitting = isPaused = isRestartingWithoutData = false;
    Sound::SetPaused(false);
    Sound::SetMasterVolume(1);
    receivedSignal = 0;
    fixedTime = Time::game = Time::real = Time::sceneStart = 0;
    Time::scale = 1;
    pageOpenedAt = NO_PAGE;
    // A fixed seed, and below it a fixed date, make simulated runs repeat.
    Random::Generator().seed(pace == SIMULATED ? 1 : std::random_device()());
    DateTime::SetClock(pace == SIMULATED ? std::optional(DateTime::Of({2026, 6, 1, 12})) : std::nullopt);
    // Comes before the scenes start, since content can be read only into fields that are known.
    ClassInfo::DescribeAll();
    Input::Start();
    Scenes::Start();
}

// Time::scale acts on game time alone: a frame of 0.02 s at scale 0.5 adds 0.02 to the real clock
// and 0.01 to the game's.
static void MoveClocks(double dt) {
    Time::frame++;
    Time::realDt = float(dt);
    Time::dt = float(dt) * Time::scale;
    Time::real += dt;
    Time::game += dt * Time::scale;
}

// Takes in answers from servers, and sends pictures that were read in the background to the graphics card.
static void TakeInBackgroundWork(double dt) {
    constexpr int PIXELS_A_FRAME = 1 << 20;
    bool isSimulated = pace == Engine::SIMULATED;
    HttpRequest::StepAll(isSimulated ? dt : 0);
    // Without this wait, the frame in which a result arrives would depend on the machine's speed.
    if (isSimulated) Worker::Finish();
    if (Screen::IsOpen()) Texture::SendPrepared(isSimulated ? 0 : PIXELS_A_FRAME);
}

static void RunFixedSteps() {
    // The rest is carried over: with steps of 0.02 s, a frame of 0.05 s runs two and leaves 0.01
    // for the next frame. At scale 0 nothing is added and none run.
    for (fixedTime += Time::dt; fixedTime >= Time::FIXED; fixedTime -= Time::FIXED) {
        Lifecycle::fixedSteps.Run(&Component::FixedStep, "FixedStep");
        RoutineRunner::Step(Wait::FIXED_STEP);
        // Components that this step activated get their Start before the next fixed step reaches
        // them.
        Lifecycle::StartNew();
    }
}

void Engine::Step(double dt, bool isDrawn) {
    TakeInBackgroundWork(dt);
    MoveClocks(dt);
    Sound::Step(dt);
    AudioSource::StepAll();
    Input::BeginFrame(Time::real);
    // StartNew comes before the fixed steps, the updates and the late updates alike, so that a
    // component activated shortly before has its Start first.
    Lifecycle::StartNew();
    RunFixedSteps();
    Control::StepAll(); // touches reach buttons and other controls
    Lifecycle::StartNew();
    Lifecycle::updates.Run(&Component::Update, "Update");
    RoutineRunner::Step(Wait::FRAME);
    TweenRunner::Step();
    Animator::StepAll();
    Lifecycle::StartNew(); // what was just opened is laid out before it is drawn
    Lifecycle::lateUpdates.Run(&Component::LateUpdate, "LateUpdate");
    // Done before drawing, and once more below for what drawing or the end-of-frame routines have
    // doomed.
    Lifecycle::DestroyDoomed();
    if (isDrawn && Screen::IsOpen()) Screen::Draw();
    RoutineRunner::Step(Wait::END_OF_FRAME);
    Settings::Step(dt);
    Lifecycle::DestroyDoomed();
    // Memory is freed only now, after the frame's steps and routines have returned.
    Lifecycle::FreeDestroyed();
    Scenes::Step();
}

void Engine::Stop() {
    Scenes::Stop();
    OneShots::Close();
    Resources::Close();
    TweenRunner::KillAll();
    TweenRunner::Step();
    RoutineRunner::Step(Wait::FRAME);
    Lifecycle::DestroyDoomed();
    Lifecycle::FreeDestroyed();
    HttpRequest::Stop();
    Worker::Stop();
    Lifecycle::ForgetBrokenCalls();
    ForgetRun();
}

void Engine::SetPaused(bool paused) {
    // Only a change goes through, so a repeated call neither reaches the components nor saves
    // again.
    if (paused == isPaused) return;
    isPaused = paused;
    Sound::SetPaused(paused);
    // Activity is checked just before each call, so a component that an earlier OnPaused
    // deactivated is left out.
    for (SceneObject* root : {Scenes::KeptRoot(), Scenes::Root()})
        for (Component* c : root->GetAllBelow<Component>())
            if (c->IsActive()) Guarded(c, "OnPaused", [&] { c->OnPaused(paused); });
    if (!paused) return;
    // Saved on the way to the background, because many systems end an application there without
    // further notice.
    if (Result saved = Settings::Save(); !saved) LogError(saved.error);
}

void Engine::Quit() { isQuitting = true; }
bool Engine::IsQuitting() { return isQuitting; }
void Engine::RestartWithoutData() { isQuitting = isRestartingWithoutData = true; }
bool Engine::IsRestartingWithoutData() { return isRestartingWithoutData; }

void Engine::QuitOnSignals() {
    for (int number : {SIGINT, SIGTERM})
        std::signal(number, [](int received) {
            // The number is stored before the flag, so whoever sees the flag set by this handler
            // also finds the signal.
            receivedSignal = received;
            isQuitting = true;
            // Restores the default for this signal only: a second Ctrl-C ends the program at once,
            // while a first SIGTERM after it still comes here.
            std::signal(received, SIG_DFL);
        });
}

int Engine::Signal() { return receivedSignal; }
