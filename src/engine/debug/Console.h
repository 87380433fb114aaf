#pragma once
#include "engine/PerRun.h"
#include <functional>
#include <string>

union SDL_Event;

// Commands for those who build and test the game, and a window to type them. The key left of 1 opens that window, and so do three
// fingers held for a second.
namespace Console {
inline bool isAllowed = PerRun(isAllowed, false); // false: the window stays closed

// Adds a command, or replaces the one of this name. call: a function or lambda that takes nothing, an int, a float or a text.
template <class F> void Add(const std::string& command, const std::string& description, F call);
bool Run(const std::string& line); // line: "command value"; false: there is no such command, or the value doesn't fit

bool IsOpen();
void SetOpen(bool open);
bool TakeEvent(const SDL_Event& event); // true: the console has used the event, so the game must not
void Draw();                            // draws the open window over everything else, and runs the line that was entered

// Add picks one AddCall by the parameter of `call`.
void AddCall(const std::string& command, const std::string& description, std::function<void()> call);
void AddCall(const std::string& command, const std::string& description, std::function<void(int)> call);
void AddCall(const std::string& command, const std::string& description, std::function<void(float)> call);
void AddCall(const std::string& command, const std::string& description, std::function<void(std::string)> call);
template <class R, class... A> std::function<void(std::remove_cvref_t<A>...)> PlainCall(std::function<R(A...)> call) {
    return call;
}
} // namespace Console

template <class F> void Console::Add(const std::string& command, const std::string& description, F call) {
    AddCall(command, description, PlainCall(std::function(std::move(call))));
}
