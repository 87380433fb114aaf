/*
 * Puts up a simulated engine with known content and an open start screen, and gives the tests
 * helpers that step frames, send touches, run scripts and read what is shown. Everything works on
 * the one running engine, so a test is a plain sequence of acting, stepping and looking. The
 * destructor stops the engine and wipes the settings, so that no test inherits the progress of
 * another.
 */
#pragma once
#include "TestContent.h"
#include "core/config/GameConfig.h"
#include "core/storage/GameIntroStorage.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/Toast.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/debug/Script.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "songs/LevelController.h"
#include <gtest/gtest.h>

// The start screen as a player has it before him.
class HomeTest : public testing::Test {
protected:
    // content and folder are members and so exist before this body uses them. Resources, files and
    // screen are opened before the engine starts, and LevelController goes below the kept root
    // before "Home" loads, so it survives every later Open.
    HomeTest() {
        std::string error;
        Resources::Open(content.path);
        Files::Open(folder / "files");
        Screen::Open(Screen::NONE, 540, 960, error);
        PlayerDataKeys::isLoginBonusShown = true; // the calendar doesn't come in between
        // Without the mark each test would begin with the intro. Tests about the intro delete the
        // settings to get it back.
        GameIntroStorage::MarkIntroSeen(INTRO);
        Engine::Start(Engine::SIMULATED);
        level = (new SceneObject("LevelController", Scenes::KeptRoot()))->Add<LevelController>();
        Step(1);
        Open("Home");
    }
    // The settings are deleted after the engine has stopped, so whatever is saved during the stop
    // goes too.
    ~HomeTest() override {
        Engine::Stop();
        Settings::DeleteAll();
        Screen::Close();
    }

    static void Open(const char* scene) {
        Scenes::Load(scene);
        Step(2);
    }
    // 60 frames are one simulated second. Zero or a negative count steps nothing, which callers
    // may rely on.
    static void Step(int frames) {
        while (frames-- > 0) Engine::Step(1.0 / 60);
    }
    // The place is worked out anew for each phase, so a release follows an object that has moved
    // since the press. The frame after it keeps press and release apart.
    static void Touched(Touch::Phase phase, const SceneObject& object, Vec aside = {}) {
        Input::Put({0, phase, Canvas::ToPixels() * (object.WorldAt() + aside), 0});
        Step(1);
    }
    static void Tap(const SceneObject& object) {
        Touched(Touch::BEGAN, object);
        Touched(Touch::ENDED, object);
        Step(30); // what it opens has come, and takes touches
    }
    static void Tap(const char* object) { Tap(*Scenes::FindObject(object)); }
    // A failed script is reported but doesn't end the test; the lines after it still run.
    static void Follow(const char* script) {
        Result followed = Script(script).Run();
        EXPECT_TRUE(followed) << followed.error;
    }
    // An object that doesn't exist counts as not shown.
    static bool IsShown(const char* object) {
        SceneObject* found = Scenes::FindObject(object);
        return found && found->IsActiveInScene();
    }
    static std::string Toasts() { // texts of all toasts on the screen; waits until they have gone
        std::string told;
        for (Toast* toast : Scenes::KeptRoot()->GetAllBelow<Toast>()) told += toast->label->text;
        Step(160);
        return told;
    }
    // Gives up after 600 frames, ten simulated seconds.
    static std::string SceneAfter(const std::string& from) { // the scene that follows `from`; `from` itself if none comes
        for (int frame = 0; frame < 600 && Scenes::ActiveName() == from; frame++) Step(1);
        return Scenes::ActiveName();
    }
    static std::string TextOf(SceneObject& object, const char* name) { return object.Find(name)->Get<Text>()->text; }

    static constexpr char INTRO[] = "intro:opening";
    TestContent content{TestContent::KNOWN};
    TestFolder folder;
    LevelController* level;
};
