#pragma once
#include "engine/Vec.h"
#include <string>
#include <utility>
#include <vector>

// One finger, or the mouse, in this frame. Moves between two frames become one. A finger that comes down and is lifted between
// two frames begins in the next frame and ends in the one after, so that nobody misses it.
struct Touch {
    enum Phase : int { BEGAN, MOVED, STATIONARY, ENDED, CANCELLED };

    int finger = 0; // a small number; free ones are used again, from 0 on
    Phase phase = BEGAN;
    Vec at;             // pixels, from the upper left corner
    float age = 0;      // seconds between the finger's last movement and the beginning of this frame
    bool isKey = false; // the finger is one of Input::fingerKeys, which press no buttons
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

const std::vector<Touch>& Touches(); // all fingers, in the order in which they were put down
bool HasTouchBegun();                // a finger has come down in this frame
bool IsContinuePressed();            // any touch, or the enter key: what "tap to continue" waits for
bool IsAtKeyboard();                 // the last input came from mouse or keyboard, or there is no touch screen
const Wheel& TurnedWheel();          // turns of the mouse wheel in this frame
bool IsPressed(Key key);             // the key was pressed in this frame; while text is typed, a held key repeats
bool IsDown(Key key);                // the key is held, or was pressed in this frame
const std::string& TypedText();      // text typed in this frame; with \b, \x7f (delete), \t, and \1 for Ctrl+A
const std::string& DroppedFile();    // path of a file dropped on the window in this frame; else empty

// Keys that act like a finger, each at its own place in the window.
inline std::vector<std::pair<Key, Vec>> fingerKeys;

void Start();                                   // forgets all input
void Put(Touch touch);                          // adds a touch to the next frame; touch.finger may be any number
void PutKey(Key key, bool down, float age = 0); // age: seconds since the key was pressed or released
void PutWheel(const Wheel& turned);
void PutText(const std::string& text);
void PutFile(const std::string& path);
void AwaitEvent();                // waits for the window, but not long: downloads and signals go on
void ReadEvents();                // reads the window's events; called often while a frame is awaited
void BeginFrame(double realTime); // turns all that has come since the last frame into the input of this one
} // namespace Input
