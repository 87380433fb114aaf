#include "GameRun.h"
#include "battle/DirectPlay.h"
#include "battle/GameController.h"
#include "battle/touch/BotTouches.h"
#include "battle/touch/FingerTouches.h"
#include "battle/touch/TouchTape.h"
#include "core/StartOptions.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/Worker.h"
#include "engine/data/FolderLock.h"
#include "engine/data/Settings.h"
#include "engine/debug/Script.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/FramePacer.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/platform/WindowIcon.h"
#include "engine/sound/Sound.h"
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <malloc.h>

// Folder for the player's data unless --data names another one.
static std::string DefaultDataFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    return data && *data ? Join(data, "/zuvo") : Join(home ? home : ".", "/.local/share/zuvo");
}

// Runs the game in a window. Each frame starts as late as possible; until then, touches are read, each with its own time.
// keepsPlace: the next run opens its window at the same place.
static void RunInWindow(Script& script, bool keepsPlace) {
    if (auto icon = Resources::Load<Sprite>("home/Logo/O")) SetWindowIcon(*icon);
    Engine::Step(0);
    Screen::Appear();
    FramePacer pacer(Screen::RefreshRate());
    while (!Engine::IsQuitting()) {
        if (!Screen::IsSeen()) Input::AwaitEvent();
        double dt = pacer.AwaitFrame(Input::ReadEvents);
        bool isSeen = Screen::IsSeen();
        if (script.IsOver())
            Engine::Step(dt, isSeen);
        else if (script.Step(dt, true); !script.result)
            LogError(script.result.error);
        pacer.MarkDrawn();
        if (isSeen) Screen::Present();
    }
    if (keepsPlace) Screen::StorePlace();
}

// Runs the game without a window, until the script ends, the time of --after is reached, or else the song is over.
static Result RunSimulated(const StartOptions& options, Script& script) {
    constexpr double FRAME = 1.0 / 60;
    if (!options.scriptFile.empty()) return script.Run();
    if (options.after < 0) return DirectPlay::Play();
    while (!Engine::IsQuitting() && Time::real < options.after) Engine::Step(FRAME, Time::real + FRAME >= options.after);
    return {};
}

// Decides whose touches songs get: the player's, those of the bot or those of a file. They may also be written to a file.
static Result ChooseTouches(const StartOptions& options) {
    std::shared_ptr<TouchTape> tape;
    if (!options.touchesFile.empty()) {
        std::string error;
        tape = TouchTape::Open(options.touchesFile, error);
        if (!error.empty()) return Result::Failed(error);
    }
    GameController::makeTouchSource = [options, tape] {
        std::unique_ptr<TouchSource> source = std::make_unique<FingerTouches>();
        if (options.isBot) source = std::make_unique<BotTouches>();
        if (tape) source = std::make_unique<TouchTape>(*tape);
        if (!options.recordFile.empty()) source = std::make_unique<TouchRecorder>(std::move(source), options.recordFile);
        return source;
    };
    return {};
}

// Opens the first scene before anything is drawn, so that the first picture already shows it.
static Result OpenFirstScene(const StartOptions& options) {
    if (!options.scene.empty() && !Scenes::Exists(options.scene))
        return Result::Failed(Join("there is no scene \"", options.scene, "\""));
    if (options.song.empty())
        Scenes::Load(options.scene.empty() ? "Home" : options.scene);
    else if (Result opened = DirectPlay::Open(options.song, options.difficulty, options.scene); !opened)
        return opened;
    Worker::Finish();
    Engine::Step(0, false);
    return {};
}

static int Fail(const std::string& error) {
    LogError(error);
    Worker::Stop(); // a file may still be loading in the background
    return 1;
}

int main(int argc, char** argv) {
    mallopt(M_MMAP_THRESHOLD, 1 << 19); // bytes; larger blocks, such as pictures, return to the system once freed
    mallopt(M_TRIM_THRESHOLD, 1 << 24); // bytes; keeps freed small blocks, which the next frame needs again
    std::string error;
    StartOptions options = StartOptions::Read({argv + 1, argv + argc}, error);
    if (!error.empty()) return Fail(error);
    if (options.wantsHelp) {
        std::fputs(StartOptions::Help(), stdout);
        return 0;
    }
    Log::isVerbose = options.isVerbose;

    Script script = options.scriptFile.empty() ? Script("") : Script::Open(options.scriptFile);
    if (!script.result) return Fail(script.result.error);
    Script::songTime = DirectPlay::Time;

    bool isShot = !options.shotFile.empty(), isSimulated = options.isHeadless || isShot;
    std::string data = options.dataFolder.empty() ? DefaultDataFolder() : options.dataFolder;
    Resources::Open(std::filesystem::canonical("/proc/self/exe").parent_path() / "../content");
    if (Result locked = LockFolder(data); !locked) return Fail(locked.error);
    Settings::Open(data + "/settings"); // needed early for the position of the window
    Screen::Kind picture = isShot || script.TakesPictures() ? Screen::HIDDEN : Screen::NONE;
    std::shared_ptr<Resources::Preload> startScreen; // loads while the window opens
    if (options.scene.empty() && options.song.empty()) {
        ClassInfo::DescribeAll();
        startScreen = Resources::PrepareTemplate("scenes/Home", !isSimulated || picture != Screen::NONE);
    }
    if (!Sound::Open(isSimulated, error)) return Fail("no sound: " + error);
    if (!Screen::Open(isSimulated ? picture : Screen::WINDOW, options.width, options.height, error))
        return Fail("no picture: " + error);

    if (isShot && options.after < 0) options.after = 1;
    Result run;
    do {
        GameRun::Start(options, data, isSimulated);
        Engine::QuitOnSignals();
        run = ChooseTouches(options);
        if (run) run = OpenFirstScene(options);
        startScreen = nullptr;
        if (run && isSimulated) run = RunSimulated(options, script);
        if (run && !isSimulated) RunInWindow(script, options.width == 0);
        if (run && isShot && !Engine::Signal() && !Screen::SaveShot(options.shotFile, error))
            run = Result::Failed(Join(options.shotFile, ": ", error));
        if (run && isSimulated && !options.song.empty() && GameController::THIS) std::puts(DirectPlay::Report().c_str());
        GameRun::End();
    } while (Engine::IsRestartingWithoutData() && !Engine::Signal() && !isSimulated);
    Sound::Close();
    Screen::Close();
    if (Engine::Signal()) return 128 + Engine::Signal(); // exit code by which shells report a signal
    return run ? 0 : Fail(run.error);
}
