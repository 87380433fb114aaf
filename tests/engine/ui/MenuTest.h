/*
 * Gives menu tests a canvas and simulated fingers. A touch is only put into Input; the engine
 * hears of it in the next Step, which is why Press, Lift and Drag run frames themselves. Time
 * passes only through Step, so results don't depend on the speed of the machine.
 */
#pragma once
#include "engine/EngineTest.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

// An empty canvas on a screen that nobody sees, and fingers. Places are in canvas units, from its middle.
class MenuTest : public EngineTest {
protected:
    MenuTest() {
        std::string error;
        Screen::Open(Screen::NONE, 720, 1280, error);
        canvas->Add<Canvas>();
    }

    static SceneObject* Make(const std::string& name, SceneObject* parent, Vec at, Vec size) {
        auto* made = new SceneObject(name, parent);
        made->at = at;
        made->size = size;
        return made;
    }
    template <class T> static T* Make(const std::string& name, SceneObject* parent, Vec at, Vec size) {
        return Make(name, parent, at, size)->template Add<T>();
    }

    static void Touched(Touch::Phase phase, Vec at, int finger = 0) {
        // Dividing by UNITS turns canvas units into world units, and ToPixels turns those into the
        // pixels that Input expects.
        Input::Put({finger, phase, Canvas::ToPixels() * (at * (1 / Canvas::UNITS)), 0});
    }
    static void Step(int frames = 1, double rate = 60) {
        for (int i = 0; i < frames; i++) Engine::Step(1 / rate);
    }
    static void Press(Vec at, int finger = 0) {
        Touched(Touch::BEGAN, at, finger);
        Step();
    }
    static void Lift(Vec at, int finger = 0) {
        Touched(Touch::ENDED, at, finger);
        Step();
    }
    static void Tap(Vec at) {
        Press(at);
        Lift(at);
    }
    // Straight on, at an even speed. The finger stays down.
    static void Drag(Vec from, Vec to, double seconds, double rate = 60) {
        // Rounded to whole frames: 0.2 s at a rate of 144 gives 28.8, so 29. The first move is
        // already one part along the way and the last is exactly at `to`; BEGAN has to come from
        // the caller.
        int frames = int(seconds * rate + 0.5);
        for (int i = 1; i <= frames; i++) {
            Touched(Touch::MOVED, from + (to - from) * (float(i) / float(frames)));
            Step(1, rate);
        }
    }

    // Initialised before the constructor's body runs, which adds the Canvas to it once the screen
    // is open.
    SceneObject* canvas = new SceneObject("Canvas", Scenes::Root());
};
