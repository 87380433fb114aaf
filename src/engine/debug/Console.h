#pragma once
#include "engine/PerRun.h"
#include <functional>
#include <string>

union SDL_Event;

// Commands for those who build and test the game, and a window to type them. It opens only if `isAllowed` is set: by its key, or
// by three fingers held for a second.
namespace Console {
inline bool isAllowed = PerRun(isAllowed, false);

// call: a function or lambda that takes nothing, an int, a float or a text. It replaces a command of the same name.
template <class F> void Add(const std::string& command, const std::string& description, F call);
bool Run(const std::string& line); // false: there is no such command, or its value doesn't fit

bool IsOpen();
void SetOpen(bool open);
bool HandleEvent(const SDL_Event& event); // true: the console has used it, so the game must not
void Draw();                              // on top of everything else

// Add picks one of these by the parameter of `call`.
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
