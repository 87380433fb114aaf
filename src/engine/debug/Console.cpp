/*
 * Keeps a list of named commands and runs lines of text against it. Each AddCall wraps its
 * function in one that takes the value as text and tells whether it fits, so Run needs to know
 * nothing of types. Draw is the step for each frame: it opens or closes the window, lets it draw,
 * and runs the line it gives back last. A command may therefore open or close the console itself.
 */
#include "engine/debug/Console.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/data/Number.h"
#include "engine/data/Trim.h"
#include "engine/debug/ConsoleWindow.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include <algorithm>
#include <memory>

static std::vector<ConsoleCommand> commands;
static std::unique_ptr<ConsoleWindow> window;

// ---- commands
static auto Find(const std::string& name) { return std::ranges::find(commands, name, &ConsoleCommand::name); }

// Replacing in place keeps names unique, so Find can stop at its first match. A name must hold no
// space, since Run ends the name at the first one.
static void Register(ConsoleCommand command) {
    auto old = Find(command.name);
    if (old == commands.end())
        commands.push_back(std::move(command));
    else
        *old = std::move(command);
}

template <class N> static std::function<bool(const std::string&)> WithNumber(std::function<void(N)> call) {
    return [call = std::move(call)](const std::string& value) {
        auto number = ParseNumber<N>(value);
        if (number) call(*number);
        return number.has_value();
    };
}

void Console::AddCall(const std::string& command, const std::string& description, std::function<void()> call) {
    Register({command, description, "", [call = std::move(call)](const std::string& value) {
                  if (value.empty()) call();
                  return value.empty();
              }});
}

void Console::AddCall(const std::string& command, const std::string& description, std::function<void(int)> call) {
    Register({command, description, "int", WithNumber(std::move(call))});
}

void Console::AddCall(const std::string& command, const std::string& description, std::function<void(float)> call) {
    Register({command, description, "float", WithNumber(std::move(call))});
}

void Console::AddCall(const std::string& command, const std::string& description, std::function<void(std::string)> call) {
    // Every text fits, even an empty one, so a line with only the name calls with "".
    Register({command, description, "text", [call = std::move(call)](const std::string& value) {
                  call(value);
                  return true;
              }});
}

bool Console::Run(const std::string& line) {
    std::string_view all = Trimmed(line);
    // Without a space, find gives npos and the name is the whole line, which leaves the value
    // empty. "speed 2" gives "speed" and "2".
    std::string name(all.substr(0, all.find(' ')));
    std::string value(Trimmed(all.substr(name.size())));
    auto found = Find(name);
    if (found == commands.end()) return LogWarning("there is no command \"", name, "\""), false;
    ConsoleCommand command = *found; // copied, since the command may add others
    try {
        if (command.call(value)) return true;
        LogWarning(name, ": expected ", *command.takes ? command.takes : "no value", ", found \"", value, "\"");
        return false;
    } catch (const std::exception& error) {
        LogError(name, ": ", error.what());
        // The command was found, so this is no false; the log tells of the error.
        return true;
    }
}

// ---- the window
bool Console::IsOpen() { return window != nullptr; }

void Console::SetOpen(bool open) {
    // ConsoleWindow needs the window and renderer of an open screen, so a request before that is
    // dropped.
    if (!open)
        window.reset();
    else if (!window && isAllowed && Screen::IsOpen())
        window = std::make_unique<ConsoleWindow>();
}

bool Console::TakeEvent(const SDL_Event& event) { return window && window->TakeEvent(event); }

// True in the frame in which the player asks for the console.
static bool IsCalled() {
    static float held = 0; // seconds with three fingers down
    auto isDown = [](const Touch& touch) { return touch.phase < Touch::ENDED; };
    float before = held;
    // Any other number of fingers starts the count anew.
    held = std::ranges::count_if(Input::Touches(), isDown) == 3 ? held + Time::realDt : 0;
    // True only in the frame that crosses the second, as from 0.99 to 1.01, so fingers that stay
    // down don't ask again.
    return (before < 1 && held >= 1) || Input::IsPressed(Input::DEBUG_CONSOLE);
}

void Console::Draw() {
    if (!isAllowed) return SetOpen(false);
    if (!window && IsCalled()) SetOpen(true);
    if (!window) return;
    std::string line = window->Draw(commands);
    // `line` is a string of its own, so it outlives the window.
    if (window->WantsToClose()) SetOpen(false);
    if (line.empty()) return;
    LogInfo("> ", line);
    Run(line);
}
