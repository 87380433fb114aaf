/*
 * Checks how touches, keys, typed text and window events reach the game, frame by frame. The first
 * tests hand input directly to Input::Put and its relatives; the later ones push SDL events, which
 * Input::ReadEvents takes from the queue. In both cases the game sees the result only after
 * Input::BeginFrame, which is given the time of the frame. The state of Input is shared by the
 * tests, so each begins with Input::Start or a fixture that starts the engine. The last fixture
 * opens a simulated window to test its size and the shortcuts of a desktop.
 */
#include "engine/platform/Input.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

namespace {
// What a test expects of one touch. The finger is the number the game sees, not the one the device
// uses.
struct Seen {
    int finger;
    Touch::Phase phase;
    float x, age;
};

// Begins a frame and compares its touches in order. The sizes are checked first, since a fatal
// failure leaves this function before the loop could index a missing touch.
void ExpectTouches(double frameTime, std::vector<Seen> wanted) {
    SCOPED_TRACE(frameTime);
    Input::BeginFrame(frameTime);
    auto& touches = Input::Touches();
    ASSERT_EQ(touches.size(), wanted.size());
    for (std::size_t i = 0; i < wanted.size(); i++) {
        EXPECT_EQ(touches[i].finger, wanted[i].finger);
        EXPECT_EQ(touches[i].phase, wanted[i].phase);
        EXPECT_FLOAT_EQ(touches[i].at.x, wanted[i].x);
        EXPECT_NEAR(touches[i].age, wanted[i].age, 1e-4);
    }
}
} // namespace

TEST(Input, NothingThatHappensBetweenTwoFramesGetsLost) {
    Input::Start();
    Input::Put({7, Touch::BEGAN, {10, 0}, 0.015f});
    Input::Put({7, Touch::MOVED, {20, 0}, 0.012f});
    Input::Put({7, Touch::ENDED, {30, 0}, 0.010f});
    Input::Put({7, Touch::BEGAN, {40, 0}, 0.002f}); // the device uses its number again at once
    // A touch can't begin and end in the same frame, so the first is shown where it began and its
    // end is kept for the next one. The second touch gets the number 1 because 0 is still in use,
    // although the device calls both 7.
    ExpectTouches(1, {{0, Touch::BEGAN, 10, 0.015f}, {1, Touch::BEGAN, 40, 0.002f}});
    Input::Put({7, Touch::MOVED, {50, 0}, 0.01f});
    Input::Put({7, Touch::MOVED, {60, 0}, 0.005f});
    // The end was 0.010 old at time 1 and is shown 0.02 later, which makes 0.03. Of the two moves
    // only the last is left.
    ExpectTouches(1.02, {{0, Touch::ENDED, 30, 0.03f}, {1, Touch::MOVED, 60, 0.005f}});
    Input::Put({9, Touch::BEGAN, {70, 0}, 0});
    // The number 0 is free again and goes to the finger 9. The list stays in the order in which
    // the touches began, so 1 comes before 0.
    ExpectTouches(1.04, {{1, Touch::STATIONARY, 60, 0}, {0, Touch::BEGAN, 70, 0}});
    Input::Put({7, Touch::ENDED, {60, 0}, 0});
    Input::Put({9, Touch::CANCELLED, {70, 0}, 0});
    ExpectTouches(1.06, {{1, Touch::ENDED, 60, 0}, {0, Touch::CANCELLED, 70, 0}});
    ExpectTouches(1.08, {});
}

TEST(Input, AShortKeyPressIsSeenOnceAndForOneFrame) {
    Input::Start();
    Input::PutKey(Input::D, true);
    Input::PutKey(Input::D, false);
    Input::PutText("d");
    Input::BeginFrame(1);
    // The key is already up again when the frame begins, but it still counts as down for this one
    // frame; otherwise a quick press would be missed.
    EXPECT_TRUE(Input::IsPressed(Input::D) && Input::IsDown(Input::D));
    EXPECT_EQ(Input::TypedText(), "d");
    Input::BeginFrame(2);
    EXPECT_FALSE(Input::IsPressed(Input::D) || Input::IsDown(Input::D));
    EXPECT_EQ(Input::TypedText(), "");
}

// ---- what comes from the window
namespace {
// Events without a window, for a screen of 720 x 1280. The event system is started before the
// engine and ended after it, and the first frame gives the tests a time to start from.
struct WindowInput : testing::Test {
    WindowInput() {
        std::string error;
        Screen::Open(Screen::NONE, 720, 1280, error);
        SDL_InitSubSystem(SDL_INIT_EVENTS);
        Engine::Start(Engine::SIMULATED);
        Input::BeginFrame(1);
    }

    ~WindowInput() override {
        Engine::Stop();
        SDL_QuitSubSystem(SDL_INIT_EVENTS);
    }

    // A mouse event whose "which" is SDL_TOUCH_MOUSEID is one that SDL made from a touch.
    // SDL_PushEvent stamps the event with the current time, from which ages can be told.
    static void Mouse(Uint32 type, Uint32 which, int x, Uint8 button = SDL_BUTTON_LEFT) {
        SDL_Event event{.type = type};
        event.button.which = which;
        event.button.button = button;
        event.button.x = x;
        SDL_PushEvent(&event);
    }

    // SDL gives the place of a finger as a fraction of the window: 0.5 is 360 on a width of 720.
    static void Finger(Uint32 type, SDL_TouchID device, float x) {
        SDL_Event event{.type = type};
        event.tfinger.touchId = device;
        event.tfinger.x = x;
        SDL_PushEvent(&event);
    }

    // The scancode is written after the keysym, so it replaces whatever code the keysym holds.
    static void Key(Uint32 type, SDL_Scancode code, bool isRepeat, SDL_Keysym key = {}) {
        SDL_Event event{.type = type};
        event.key.state = type == SDL_KEYDOWN;
        event.key.repeat = isRepeat;
        event.key.keysym = key;
        event.key.keysym.scancode = code;
        SDL_PushEvent(&event);
    }

    static void Window(Uint8 what) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = what;
        SDL_PushEvent(&event);
    }
};
} // namespace

// SDL may report one touch both as a finger and as a mouse, and one click likewise. Here the mouse
// twin of the finger, the finger twin of the click and the right button must all be left out, so
// five events make two touches.
TEST_F(WindowInput, AFingerAndAMouseCountOnceEach) {
    Finger(SDL_FINGERDOWN, 5, 0.5f);
    Mouse(SDL_MOUSEBUTTONDOWN, SDL_TOUCH_MOUSEID, 360);
    Mouse(SDL_MOUSEBUTTONDOWN, 0, 100);
    Finger(SDL_FINGERDOWN, SDL_MOUSE_TOUCHID, 100 / 720.f);
    Mouse(SDL_MOUSEBUTTONDOWN, 0, 100, SDL_BUTTON_RIGHT);
    Input::ReadEvents();
    Input::BeginFrame(1.01);
    ASSERT_EQ(Input::Touches().size(), 2u);
    EXPECT_EQ(Input::Touches()[0].at.x, 360);
    EXPECT_EQ(Input::Touches()[1].at.x, 100);

    // Losing the focus cancels the touches, and the motion that follows must not bring one back.
    Window(SDL_WINDOWEVENT_FOCUS_LOST);
    Finger(SDL_FINGERMOTION, 5, 0.6f); // comes too late
    Input::ReadEvents();
    Input::BeginFrame(1.02);
    for (const Touch& touch : Input::Touches()) EXPECT_EQ(touch.phase, Touch::CANCELLED);
    Input::BeginFrame(1.03);
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(WindowInput, AgesGoByTheTimeAtWhichEventsCame) {
    auto clock = [] { return double(SDL_GetPerformanceCounter()) / double(SDL_GetPerformanceFrequency()); };
    double start = clock();
    Input::BeginFrame(start);
    Mouse(SDL_MOUSEBUTTONDOWN, 0, 100);
    SDL_Delay(30);
    Mouse(SDL_MOUSEBUTTONUP, 0, 100);
    double lifted = clock();
    Input::ReadEvents(); // the events are read late, as after a slow frame
    SDL_Delay(20);
    Input::BeginFrame(clock());
    ASSERT_EQ(Input::Touches().size(), 1u);
    // The press came about 50 ms ago. Counted from the moment of reading it would be only 20 ms,
    // which the tolerance of 5 ms tells apart.
    EXPECT_NEAR(Input::Touches()[0].age, clock() - start, 0.005);
    Input::BeginFrame(lifted + 1);
    EXPECT_EQ(Input::Touches()[0].phase, Touch::ENDED);
    EXPECT_NEAR(Input::Touches()[0].age, 1, 0.005);
    // Lets a frame pass in which the ended touch is gone, so that it isn't left over.
    Input::BeginFrame(lifted + 2);
}

TEST_F(WindowInput, AHeldKeyIsPressedOnceUnlessTextIsTyped) {
    for (bool isTyping : {false, true}) {
        isTyping ? SDL_StartTextInput() : SDL_StopTextInput();
        Key(SDL_KEYDOWN, SDL_SCANCODE_LEFT, false);
        Input::ReadEvents();
        Input::BeginFrame(2);
        EXPECT_TRUE(Input::IsPressed(Input::LEFT));
        Key(SDL_KEYDOWN, SDL_SCANCODE_LEFT, true);
        Input::ReadEvents();
        Input::BeginFrame(3);
        // While text is typed, each repeat the system sends for a held key counts as a new press.
        // Otherwise only the first does, but the key stays down either way.
        EXPECT_EQ(Input::IsPressed(Input::LEFT), isTyping);
        EXPECT_TRUE(Input::IsDown(Input::LEFT));
        Key(SDL_KEYUP, SDL_SCANCODE_LEFT, false);
        Input::ReadEvents();
        Input::BeginFrame(4);
        EXPECT_FALSE(Input::IsDown(Input::LEFT));
    }
    SDL_StopTextInput();
}

TEST_F(WindowInput, TheWindowPausesAndEndsTheGame) {
    // Static, because a class inside a function can't use the function's ordinary variables. It is
    // cleared below, since it would keep its contents if the test ran again.
    static std::vector<bool> pauses;

    struct Listener : Component {
        void OnPaused(bool paused) override { pauses.push_back(paused); }
    };

    static const Registration<Listener, Component> registered("Listener");
    pauses.clear();
    Scenes::Root()->Add<Listener>();
    for (Uint8 what :
         {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_FOCUS_GAINED})
        Window(what);
    Input::ReadEvents();
    // Minimizing and losing the focus both pause the game, and their opposites resume it. The
    // listener hears of it during ReadEvents, without a frame in between.
    EXPECT_EQ(pauses, (std::vector{true, false, true, false}));
    EXPECT_FALSE(Engine::IsQuitting());
    SDL_Event quit{.type = SDL_QUIT};
    SDL_PushEvent(&quit);
    Input::ReadEvents();
    EXPECT_TRUE(Engine::IsQuitting());
}

// ---- the window itself
namespace {
// On a desktop of 1024 x 768, which the library simulates.
struct DesktopWindow : testing::Test {
    void SetUp() override {
        std::string error;
        // SDL chooses the driver when its video part starts, so this must come before the screen
        // is opened.
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
        ASSERT_TRUE(Screen::Open(Screen::WINDOW, 0, 0, error)) << error;
        Engine::Start(Engine::SIMULATED);
    }

    void TearDown() override {
        Engine::Stop();
        Screen::Close();
    }

    static int Width() { // the window's width on the desktop
        int width = 0;
        SDL_GetWindowSize(Screen::Window(), &width, nullptr);
        return width;
    }

    // The key is never released, so Ctrl is still held as far as the events tell.
    static void Press(SDL_Scancode code, SDL_Keycode letter = 0, Uint16 with = 0) {
        WindowInput::Key(SDL_KEYDOWN, code, false, {code, letter, with, 0});
        Input::ReadEvents();
        Input::BeginFrame(2);
    }
};
} // namespace

TEST_F(DesktopWindow, FitsUprightAndSideways) {
    EXPECT_FALSE(Screen::IsSeen()) << "the window has no picture as yet";
    Screen::Appear();
    EXPECT_TRUE(Screen::IsSeen());
    EXPECT_LT(Screen::Height(), 768 - 60) << "the window's title and the desktop's panel need room";
    EXPECT_GT(Screen::Height(), 600);
    EXPECT_NEAR(Screen::Height() / 16., Screen::Width() / 9., 1);

    int upright = Width();
    // Screen takes its new size at once, but the window on the desktop follows only with the next
    // Draw, when there is a picture to fill it.
    Screen::SetLandscape(true);
    EXPECT_GT(Screen::Width(), 0.85 * 1024);
    EXPECT_EQ(Width(), upright) << "the window has nothing to show yet";
    Screen::Draw();
    EXPECT_EQ(Width(), Screen::Width());
    Screen::SetLandscape(false);
    Screen::Draw();
    EXPECT_NEAR(Screen::Width(), upright, 2);
}

TEST_F(DesktopWindow, TakesTheKeysOfTheDesktop) {
    constexpr int LETTER = 0x43c; // the letter on the V of a Russian keyboard
    Screen::Appear();
    EXPECT_TRUE(Input::IsAtKeyboard()) << "a desktop without a touch screen has a keyboard";
    Press(SDL_SCANCODE_F11);
    EXPECT_EQ(Join(Screen::Width(), " ", Screen::Height()), "1024 768");

    Device::SetClipboard("copied");
    // A shortcut goes by the letter if the key has a Latin one, and by its place if not. So this
    // Cyrillic key pastes as V, the A on the place of the Q gives character 1, and the Q on the
    // place of the A gives nothing.
    Press(SDL_SCANCODE_V, LETTER, KMOD_LCTRL);
    EXPECT_EQ(Input::TypedText(), "copied");
    Press(SDL_SCANCODE_Q, SDLK_a, KMOD_LCTRL); // the place of the Q has an A on a French keyboard
    EXPECT_EQ(Input::TypedText(), "\1");
    Press(SDL_SCANCODE_A, SDLK_q, KMOD_LCTRL);
    EXPECT_EQ(Input::TypedText(), "");
    // The type goes into the text member because all members of the union begin with it.
    SDL_Event letter{.text = {SDL_TEXTINPUT, 0, 0, "\u043c"}}; // such a keyboard sends it all the same
    SDL_PushEvent(&letter);
    Input::ReadEvents();
    Input::BeginFrame(2);
    EXPECT_EQ(Input::TypedText(), "");
}
