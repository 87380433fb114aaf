#pragma once
#include "engine/Vec.h"
#include <string>
#include <utility>
#include <vector>

// One finger in this frame. The mouse is a finger too. Between two frames moves are merged, and a finger that has come down and
// gone again begins in the first one and ends in the next: whoever reads the touches misses none and sees each finger once a
// frame.
struct Touch {
    enum Phase : int { BEGAN, MOVED, STATIONARY, ENDED, CANCELLED };

    int finger = 0; // small numbers, used again from 0 on
    Phase phase = BEGAN;
    Vec at;             // pixels, from the upper left corner
    float age = 0;      // seconds before this frame's time at which it happened
    bool isKey = false; // one of Input::fingerKeys, which presses no buttons
};

// What the player does. Filled from the window's events; a test or a recorded play puts its own in.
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

// The mouse's wheel, with the place of the pointer.
struct Wheel {
    Vec at;      // pixels, from the upper left corner
    Vec notches; // to the right, and downwards
};

const std::vector<Touch>& Touches(); // in the order in which the fingers came down
bool HasTouchBegun();                // in this frame
bool IsLedOn();                      // by a touch anywhere, or the enter key
bool IsAtKeyboard();                 // the last touch was the mouse's or a key's, or there is nothing else to play with
const Wheel& TurnedWheel();          // in this frame
bool IsPressed(Key key);             // in this frame; while text is typed, a held key comes again and again
bool IsDown(Key key);
const std::string& TypedText();   // in this frame, while a field has the keyboard; with \b, \x7f, \t, and \1 for Ctrl+A
const std::string& DroppedFile(); // its path, in the frame in which it was dropped on the window; empty: none was

// Keys that each put a finger down at a place of the window.
inline std::vector<std::pair<Key, Vec>> fingerKeys;

void Start();          // nothing is touched, pressed or typed
void Put(Touch touch); // for the next frame; the finger may have any number
void PutKey(Key key, bool down, float age = 0);
void PutWheel(const Wheel& turned);
void PutText(const std::string& text);
void PutFile(const std::string& path);
void AwaitEvent(); // of the window, and not for long: downloads go on, and signals count
void ReadEvents(); // of the window, with the time at which they came; often, while the next frame is awaited
void BeginFrame(double realTime);
} // namespace Input
