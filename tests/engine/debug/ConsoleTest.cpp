/*
 * Drives the console by direct calls, by SDL events and by the game's own input. Commands leave a
 * trace in called, so a test can see what ran and with which value. Console, Input and Engine are
 * shared by the whole program, so a test that opens the screen and starts the engine also stops
 * and closes them. Frames are run with Engine::Step between an input and the check of its effect.
 */
#include "engine/debug/Console.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

static std::string called;

static void SkipTo(float seconds) { called = Join("skip ", seconds); }

TEST(Console, CommandsTakeTheirKindOfValue) {
    Log::Listen([](Log::Level, std::string_view) {});
    Console::Add("swap", "", [] { called = "swap"; });
    Console::Add("coins", "", [](int coins) { return called = Join("coins ", coins); });
    Console::Add("skip", "", SkipTo);
    Console::Add("show", "", [](const std::string& key) { called = "show " + key; });
    Console::Add("say", "", [](std::string) { called = "the old one"; });
    // The second say replaces the first; otherwise the case "say 1" would find "the old one".
    Console::Add("say", "", [](std::string text) { called = "say " + text; });
    Console::Add("break", "", [] { throw std::runtime_error("no scene"); });

    struct {
        const char *line, *call; // none: refused
    } const cases[] = {
        {"swap", "swap"},     {" swap  ", "swap"},      {"swap 1", nullptr},   {"coins -5", "coins -5"},
        {"coins", nullptr},   {"coins 1.5", nullptr},   {"coins 5x", nullptr}, {"coins 99999999999", nullptr},
        {"skip 2", "skip 2"}, {"skip 2.5", "skip 2.5"}, {"skip far", nullptr}, {"show a b  c ", "show a b  c"},
        {"show", "show "},    {"say 1", "say 1"},       {"", nullptr},         {"Swap", nullptr},
        {"break", ""},
    };

    for (auto& [line, call] : cases) {
        called = "";
        // Run tells whether the command was found and its value could be read, not whether it went
        // well: break throws, and Run still returns true. A command for text also runs without a
        // value, and spaces inside the text are kept while those at its end go.
        EXPECT_EQ(Console::Run(line), call != nullptr) << line;
        EXPECT_EQ(called, call ? call : "") << line;
    }
    Log::Listen(nullptr);
}

static bool Send(SDL_EventType type, SDL_Scancode key = SDL_SCANCODE_UNKNOWN) {
    // text and key share the memory of the union, so only the one that belongs to the type is
    // filled.
    SDL_Event event{};
    event.type = type;
    if (type == SDL_TEXTINPUT)
        SDL_strlcpy(event.text.text, "coins 7", sizeof event.text.text);
    else
        event.key.keysym = {key, SDL_GetKeyFromScancode(key), 0, 0};
    bool isTaken = Console::TakeEvent(event);
    Engine::Step(0.01);
    return isTaken;
}

TEST(Console, TakesWhatIsTypedWhileItIsOpen) {
    std::string error;
    ASSERT_TRUE(Screen::Open(Screen::HIDDEN, 540, 960, error)) << error;
    Engine::Start(Engine::SIMULATED);
    Log::Listen([](Log::Level, std::string_view) {});
    called = "";
    Console::Add("coins", "", [](int coins) { called = Join("coins ", coins); });
    Console::SetOpen(true);
    EXPECT_FALSE(Console::IsOpen()) << "the console isn't allowed";
    EXPECT_FALSE(Send(SDL_KEYDOWN, SDL_SCANCODE_SPACE));

    Console::isAllowed = true;
    Console::SetOpen(true);
    for (int frame = 0; frame < 3; frame++) Engine::Step(0.01); // until the console's line takes the keys
    EXPECT_TRUE(Send(SDL_TEXTINPUT));
    EXPECT_TRUE(Send(SDL_KEYDOWN, SDL_SCANCODE_RETURN));
    EXPECT_EQ(called, "coins 7");
    EXPECT_FALSE(Send(SDL_KEYUP, SDL_SCANCODE_RETURN)) << "the game may still hold the key";
    EXPECT_TRUE(Send(SDL_KEYDOWN, SDL_SCANCODE_ESCAPE));
    EXPECT_FALSE(Console::IsOpen());

    // Opened once more so that Stop has something to close.
    Console::SetOpen(true);
    Engine::Stop();
    Screen::Close();
    EXPECT_FALSE(Console::IsOpen());
    Log::Listen(nullptr);
}

TEST(Console, OpensByItsKeyOrThreeFingers) {
    std::string error;
    ASSERT_TRUE(Screen::Open(Screen::HIDDEN, 540, 960, error)) << error;
    Engine::Start(Engine::SIMULATED);
    auto isOpenAfter = [](int frames) {
        while (frames-- > 0) Engine::Step(1.0 / 60);
        return Console::IsOpen();
    };
    Input::PutKey(Input::DEBUG_CONSOLE, true);
    EXPECT_FALSE(isOpenAfter(1)) << "the console isn't allowed";
    // The key is released before the console is allowed, so a later opening can't come from this
    // press.
    Input::PutKey(Input::DEBUG_CONSOLE, false);
    Console::isAllowed = true;
    auto putFingers = [](Touch::Phase phase) {
        for (int finger = 0; finger < 3; finger++) Input::Put({finger, phase, {float(finger) * 100, 500}});
    };
    putFingers(Touch::BEGAN);
    // The hold needed is about one second: 55 frames are 0.92 s, and ten more make 1.08 s.
    EXPECT_FALSE(isOpenAfter(55));
    EXPECT_TRUE(isOpenAfter(10));
    EXPECT_TRUE(isOpenAfter(100)) << "the fingers are still held";
    Console::SetOpen(false);
    EXPECT_FALSE(isOpenAfter(100)) << "fingers open the console once";
    putFingers(Touch::ENDED);
    Input::PutKey(Input::DEBUG_CONSOLE, true);
    EXPECT_TRUE(isOpenAfter(1));
    Input::PutKey(Input::DEBUG_CONSOLE, false);
    isOpenAfter(1);
    Engine::Stop();
    Screen::Close();
}
