#include "GameRun.h"
#include "battle/GameController.h"
#include "battle/SongRun.h"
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

static std::string DataFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    return data && *data ? Join(data, "/zuvo") : Join(home ? home : ".", "/.local/share/zuvo");
}

// Each frame begins as late as it can, and the player's touches are read meanwhile with the time at which they came.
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
    if (keepsPlace) Screen::KeepPlace();
}

// Until its script has come to its end, or the time asked for, or else the song.
static Result RunSimulated(const StartOptions& options, Script& script) {
    constexpr double FRAME = 1.0 / 60;
    if (!options.scriptFile.empty()) return script.Run();
    if (options.after < 0) return SongRun::Play();
    while (!Engine::IsQuitting() && Time::real < options.after) Engine::Step(FRAME, Time::real + FRAME >= options.after);
    return {};
}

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

// Before the first picture, so that it is seen there.
static Result OpenFirstScene(const StartOptions& options) {
    if (!options.scene.empty() && !Scenes::Exists(options.scene))
        return Result::Failed(Join("there is no scene \"", options.scene, "\""));
    if (options.song.empty())
        Scenes::Load(options.scene.empty() ? "Home" : options.scene);
    else if (Result opened = SongRun::Open(options.song, options.difficulty, options.scene); !opened)
        return opened;
    Worker::Finish();
    Engine::Step(0, false);
    return {};
}

static int Fail(const std::string& error) {
    LogError(error);
    Worker::Stop(); // it may still be reading
    return 1;
}

int main(int argc, char** argv) {
    mallopt(M_MMAP_THRESHOLD, 1 << 19); // what is larger, as pictures are, goes back to the system as soon as it is free
    mallopt(M_TRIM_THRESHOLD, 1 << 24); // the rest when a scene ends: each frame would give some back, and take it again
    std::string error;
    StartOptions options = StartOptions::Read({argv + 1, argv + argc}, error);
    if (!error.empty()) return Fail(error);
    if (options.wantsHelp) return std::fputs(StartOptions::Help(), stdout), 0;
    Log::isVerbose = options.isVerbose;

    Script script = options.scriptFile.empty() ? Script("") : Script::Open(options.scriptFile);
    if (!script.result) return Fail(script.result.error);
    Script::songTime = SongRun::Time;

    bool isShot = !options.shotFile.empty(), isSimulated = options.isHeadless || isShot;
    std::string data = options.dataFolder.empty() ? DataFolder() : options.dataFolder;
    Resources::Open(std::filesystem::canonical("/proc/self/exe").parent_path() / "../content");
    if (Result locked = LockFolder(data); !locked) return Fail(locked.error);
    Settings::Open(data + "/settings"); // the window's place is one of them
    Screen::Kind picture = isShot || script.TakesPictures() ? Screen::HIDDEN : Screen::NONE;
    std::shared_ptr<Resources::Preload> startScreen; // is read while the window opens, which takes as long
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
        if (run && isSimulated && !options.song.empty() && GameController::THIS) std::puts(SongRun::Report().c_str());
        GameRun::End();
    } while (Engine::IsStartingAllOver() && !Engine::Signal() && !isSimulated);
    Sound::Close();
    Screen::Close();
    if (Engine::Signal()) return 128 + Engine::Signal(); // as shells have it
    return run ? 0 : Fail(run.error);
}
