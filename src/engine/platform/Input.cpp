#include "engine/platform/Input.h"
#include "engine/Engine.h"
#include "engine/debug/Console.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <array>
#include <cctype>
#include <utility>

namespace {
struct Moment {                             // of a finger
    Touch::Phase phase = Touch::STATIONARY; // STATIONARY: nothing new
    Vec at;
    double time = 0; // on the engine's real clock
};

struct Finger {
    std::int64_t device; // the device's own number for the finger, which it may use again later
    Moment first, last;  // the first and last news that no frame has reported yet
    Touch touch;         // the finger in the present frame; touch.finger is below 0 until a frame has reported the finger
};

struct KeyState {
    bool isPressed = false, isDown = false; // as the present frame reports the key
    bool wasPressedSince = false;           // the key was pressed since the present frame began
    bool isHeld = false;                    // the key is down at this moment
};

constexpr std::int64_t MOUSE = -1, FIRST_KEY = -2;
std::vector<Finger> fingers; // in the order in which they were put down
std::array<KeyState, Input::END + 1> keys;
bool isAtKeyboard = false;
double frameTime = 0, frameClock = 0; // beginning of the present frame, on the engine's real clock and on the machine's

// Input of the present frame, and what has come since the frame began and is kept for the next one.
std::vector<Touch> touches, touchesSince;
Input::Wheel wheel, wheelSince;
std::string typed, typedSince, dropped, droppedSince;

double Clock() { return double(SDL_GetPerformanceCounter()) / SDL_GetPerformanceFrequency(); }
double Now() { return frameTime + Clock() - frameClock; } // on the engine's real clock, which stands still during a frame
bool IsOver(Touch::Phase phase) { return phase == Touch::ENDED || phase == Touch::CANCELLED; }

void Note(std::int64_t device, Moment now) {
    if (now.phase == Touch::STATIONARY) return;
    for (Finger& f : fingers) {
        if (f.device != device || IsOver(f.last.phase) || IsOver(f.touch.phase)) continue;
        // A finger that comes down again was lifted unnoticed.
        f.last = now.phase != Touch::BEGAN ? now : Moment{Touch::CANCELLED, f.last.at, now.time};
    }
    if (now.phase != Touch::BEGAN) return;
    isAtKeyboard = device < 0;
    fingers.push_back({device, now, {.at = now.at}, {-1, now.phase, now.at, 0, device <= FIRST_KEY}});
}

int FreeNumber() {
    int number = 0;
    while (std::ranges::any_of(fingers, [&](Finger& f) { return f.touch.finger == number; })) number++;
    return number;
}

void LetGo() { // of all fingers and keys
    for (Finger& f : fingers) Note(f.device, {Touch::CANCELLED, f.last.at, Now()});
    for (KeyState& key : keys) key.isHeld = false;
}
} // namespace

const std::vector<Touch>& Input::Touches() { return touches; }

bool Input::HasTouchBegun() {
    return std::ranges::any_of(touches, [](const Touch& touch) { return touch.phase == Touch::BEGAN; });
}

bool Input::IsContinuePressed() { return HasTouchBegun() || IsPressed(ENTER); }
bool Input::IsAtKeyboard() { return isAtKeyboard; }
bool Input::IsPressed(Key key) { return keys[key].isPressed; }
bool Input::IsDown(Key key) { return keys[key].isDown; }
const Input::Wheel& Input::TurnedWheel() { return wheel; }
const std::string& Input::TypedText() { return typed; }
const std::string& Input::DroppedFile() { return dropped; }

void Input::Start() {
    fingers.clear();
    touches.clear();
    touchesSince.clear();
    isAtKeyboard = !Screen::TakesTouches();
    keys = {};
    wheel = wheelSince = {};
    for (std::string* text : {&typed, &typedSince, &dropped, &droppedSince}) text->clear();
}

void Input::Put(Touch touch) { touchesSince.push_back(touch); }

void Input::PutKey(Key key, bool down, float age) {
    keys[key].isHeld = down;
    keys[key].wasPressedSince |= down;
    // These keys are part of the text, since their place in it matters.
    if (down && (key == BACKSPACE || key == DELETE)) PutText(key == BACKSPACE ? "\b" : "\x7f");
    isAtKeyboard |= down && key != BACK; // phones have a back key, too
    for (auto& [finger, at] : fingerKeys)
        if (finger == key) Note(FIRST_KEY - key, {down ? Touch::BEGAN : Touch::ENDED, at, Now() - age});
}

void Input::PutWheel(const Wheel& turned) { wheelSince = {turned.at, wheelSince.notches + turned.notches}; }
void Input::PutText(const std::string& text) { typedSince += text; }
void Input::PutFile(const std::string& path) { droppedSince = path; }

void Input::BeginFrame(double realTime) {
    frameTime = realTime;
    frameClock = Clock();
    for (const Touch& t : touchesSince) Note(t.finger, {t.phase, t.at, realTime - t.age});
    touchesSince.clear();
    std::erase_if(fingers, [](Finger& f) { return IsOver(f.touch.phase); });
    touches.clear();
    for (Finger& f : fingers) {
        bool isNew = f.touch.finger < 0;
        Moment& news = isNew ? f.first : f.last;
        if (news.phase != Touch::STATIONARY) f.touch.at = news.at;
        f.touch.age = news.phase == Touch::STATIONARY ? 0 : std::max(0.f, float(realTime - news.time));
        f.touch.phase = std::exchange(news.phase, Touch::STATIONARY);
        if (isNew) f.touch.finger = FreeNumber();
        touches.push_back(f.touch);
    }
    for (KeyState& key : keys) {
        key.isPressed = std::exchange(key.wasPressedSince, false);
        key.isDown = key.isHeld || key.isPressed;
    }
    wheel = std::exchange(wheelSince, {});
    typed = std::exchange(typedSince, {});
    dropped = std::exchange(droppedSince, {});
}

// ---- the window's events
// Keys by their place on the keyboard, whatever letter the layout gives them.
static constexpr std::pair<SDL_Scancode, Input::Key> KEYS[] = {{SDL_SCANCODE_ESCAPE, Input::BACK},
                                                               {SDL_SCANCODE_AC_BACK, Input::BACK},
                                                               {SDL_SCANCODE_LEFT, Input::LEFT},
                                                               {SDL_SCANCODE_RIGHT, Input::RIGHT},
                                                               {SDL_SCANCODE_UP, Input::UP},
                                                               {SDL_SCANCODE_DOWN, Input::DOWN},
                                                               {SDL_SCANCODE_SPACE, Input::SPACE},
                                                               {SDL_SCANCODE_RETURN, Input::ENTER},
                                                               {SDL_SCANCODE_KP_ENTER, Input::ENTER},
                                                               {SDL_SCANCODE_0, Input::DIGIT_0},
                                                               {SDL_SCANCODE_1, Input::DIGIT_1},
                                                               {SDL_SCANCODE_2, Input::DIGIT_2},
                                                               {SDL_SCANCODE_A, Input::A},
                                                               {SDL_SCANCODE_D, Input::D},
                                                               {SDL_SCANCODE_F, Input::F},
                                                               {SDL_SCANCODE_J, Input::J},
                                                               {SDL_SCANCODE_K, Input::K},
                                                               {SDL_SCANCODE_GRAVE, Input::DEBUG_CONSOLE},
                                                               {SDL_SCANCODE_BACKSPACE, Input::BACKSPACE},
                                                               {SDL_SCANCODE_DELETE, Input::DELETE},
                                                               {SDL_SCANCODE_HOME, Input::HOME},
                                                               {SDL_SCANCODE_END, Input::END}};

static bool isCommanding = false; // the control key is down; some keyboard layouts send letters all the same

static void Paste() {
    std::string text = Device::Clipboard();
    std::erase_if(text, [](unsigned char c) { return c != '\n' && std::iscntrl(c); }); // control characters would act as keys
    Input::PutText(text);
}

static int LetterOf(const SDL_Keysym& key) { // on keyboards with other alphabets, the place of the key tells the letter
    return key.sym < 0x80 ? key.sym : 'a' + key.scancode - SDL_SCANCODE_A;
}

static void ReadKey(const SDL_KeyboardEvent& event, float age) {
    const SDL_Keysym& key = event.keysym;
    bool isDown = event.state == SDL_PRESSED;
    isCommanding = key.mod & (KMOD_CTRL | KMOD_GUI);
    if (event.repeat && !SDL_IsTextInputActive()) return;
    if (isDown && isCommanding && LetterOf(key) == 'v') Paste();
    if (isDown && isCommanding && LetterOf(key) == 'a') Input::PutText("\1");
    if (isDown && key.scancode == SDL_SCANCODE_TAB && !isCommanding) Input::PutText("\t");
    if (isDown && key.scancode == SDL_SCANCODE_F11 && !event.repeat) Screen::ToggleFullScreen();
    for (auto [code, meant] : KEYS)
        if (code == key.scancode) Input::PutKey(meant, isDown, age);
}

static void ReadWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED: Screen::FollowWindow(); break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
    case SDL_WINDOWEVENT_MINIMIZED:
        LetGo();
        Engine::SetPaused(true);
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
    case SDL_WINDOWEVENT_RESTORED: Engine::SetPaused(false); break;
    }
}

// The library also reports each finger as a mouse and the mouse as a finger; these second reports are ignored.
static void ReadFinger(const SDL_TouchFingerEvent& event, Touch::Phase phase, double time) {
    if (event.touchId == SDL_MOUSE_TOUCHID) return;
    Note(event.fingerId, {phase, Vec{event.x, event.y} * Vec{float(Screen::Width()), float(Screen::Height())}, time});
}

static Vec PixelAt(int x, int y) {
    // Size of the window in its own units, which may be larger than pixels.
    int width = Screen::Width(), height = Screen::Height();
    if (Screen::Window()) SDL_GetWindowSize(Screen::Window(), &width, &height);
    return {float(x) * Screen::Width() / width, float(y) * Screen::Height() / height};
}

static void ReadMouse(Uint32 mouse, int x, int y, Touch::Phase phase, double time) {
    if (mouse != SDL_TOUCH_MOUSEID) Note(MOUSE, {phase, PixelAt(x, y), time});
}

void Input::AwaitEvent() {
    constexpr int LONGEST = 250; // milliseconds
    SDL_WaitEventTimeout(nullptr, LONGEST);
}

void Input::ReadEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (Console::TakeEvent(event)) continue;
        float age = Sint32(SDL_GetTicks() - event.common.timestamp) * 0.001f;
        double time = Now() - age;
        switch (event.type) {
        case SDL_FINGERDOWN: ReadFinger(event.tfinger, Touch::BEGAN, time); break;
        case SDL_FINGERMOTION: ReadFinger(event.tfinger, Touch::MOVED, time); break;
        case SDL_FINGERUP: ReadFinger(event.tfinger, Touch::ENDED, time); break;
        case SDL_MOUSEMOTION: ReadMouse(event.motion.which, event.motion.x, event.motion.y, Touch::MOVED, time); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                ReadMouse(event.button.which, event.button.x, event.button.y,
                          event.type == SDL_MOUSEBUTTONDOWN ? Touch::BEGAN : Touch::ENDED, time);
            break;
        case SDL_MOUSEWHEEL:
            PutWheel({PixelAt(event.wheel.mouseX, event.wheel.mouseY), {event.wheel.preciseX, -event.wheel.preciseY}});
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP: ReadKey(event.key, age); break;
        case SDL_TEXTINPUT:
            if (!isCommanding) PutText(event.text.text);
            break;
        case SDL_DROPFILE:
            PutFile(event.drop.file);
            SDL_free(event.drop.file);
            break;
        case SDL_WINDOWEVENT: ReadWindow(event.window); break;
        case SDL_APP_WILLENTERBACKGROUND:
            LetGo();
            Engine::SetPaused(true);
            break;
        case SDL_APP_DIDENTERFOREGROUND: Engine::SetPaused(false); break;
        case SDL_QUIT: Engine::Quit(); break;
        }
    }
}
