#pragma once
#include "engine/Vec.h"
#include <string>
#include <utility>
#include <vector>

// One finger, or the mouse, in this frame. Moves between two frames become one. If it comes down and is lifted between two
// frames, it begins in the first and ends in the next, so that nobody misses it.
struct Touch {
    enum Phase : int { BEGAN, MOVED, STATIONARY, ENDED, CANCELLED };

    int finger = 0; // a small number; free ones are used again, from 0 on
    Phase phase = BEGAN;
    Vec at;             // pixels, from the upper left corner
    float age = 0;      // seconds between the touch and the beginning of this frame
    bool isKey = false; // one of Input::fingerKeys; it presses no buttons
};

// The player's input. It comes from the window's events; tests and recorded plays can add their own.
namespace Input {
enum Key : int {
    BACK,
    LEFT,
    RIGHT,
    UP,
    DOWN,
    SPACE,
    ENTER,
    DIGIT_0,
    DIGIT_1,
    DIGIT_2,
    A,
    D,
    F,
    J,
    K,
    DEBUG_CONSOLE,
    BACKSPACE,
    DELETE,
    HOME,
    END
};

// A turn of the mouse wheel.
struct Wheel {
    Vec at;      // pixels, from the upper left corner
    Vec notches; // x to the right, y downwards
};

const std::vector<Touch>& Touches(); // in the order in which the fingers were put down
bool HasTouchBegun();                // in this frame
bool WantsToGoOn();                  // any touch, or the enter key: what "tap to continue" waits for
bool IsAtKeyboard();                 // the last input came from mouse or keyboard, or there is no touch screen
const Wheel& TurnedWheel();          // in this frame
bool IsPressed(Key key);             // in this frame; while text is typed, a held key repeats
bool IsDown(Key key);
const std::string& TypedText();   // typed into a field in this frame; with \b, \x7f (delete), \t, and \1 for Ctrl+A
const std::string& DroppedFile(); // path of a file dropped on the window in this frame; else empty

// Keys that act like a finger, each at its own place in the window.
inline std::vector<std::pair<Key, Vec>> fingerKeys;

void Start();          // resets everything
void Put(Touch touch); // adds a touch to the next frame; its finger may have any number
void PutKey(Key key, bool down, float age = 0);
void PutWheel(const Wheel& turned);
void PutText(const std::string& text);
void PutFile(const std::string& path);
void AwaitEvent(); // waits for the window, but not long: downloads and signals go on
void ReadEvents(); // reads the window's events; often, while a frame is awaited
void BeginFrame(double realTime);
} // namespace Input
