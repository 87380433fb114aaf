#include "engine/Log.h"
#include <charconv>
#include <cstdio>
#include <mutex>

static std::function<void(Log::Level, std::string_view)> listening;
static std::mutex writing; // background loads write too

void Log::Write(Level level, std::string_view text) {
    std::lock_guard lock(writing);
    if (listening) return listening(level, text);
    static const char* const names[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%.*s\n", names[level], int(text.size()), text.data());
}

void Log::Listen(std::function<void(Level, std::string_view)> listener) {
    std::lock_guard lock(writing);
    listening = std::move(listener);
}

template <class N> static void AddNumber(std::string& to, N number) {
    char buffer[32];
    auto end = std::to_chars(buffer, buffer + sizeof buffer, number).ptr;
    to.append(buffer, end);
}
void joining::Add(std::string& to, double part) { AddNumber(to, float(part) == part ? float(part) : part); }
void joining::Add(std::string& to, long long part) { AddNumber(to, part); }
