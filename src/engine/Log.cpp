#include "engine/Log.h"
#include <charconv>
#include <cstdio>
#include <mutex>

static std::function<void(Log::Level, std::string_view)> listening;
static std::vector<Log::Line> lastLines;
static std::mutex writing; // background loads write too

void Log::Write(Level level, std::string_view text) {
    static const char* const names[] = {"", "warning: ", "error: "};
    std::lock_guard lock(writing);
    if (lastLines.size() == 200) lastLines.erase(lastLines.begin());
    lastLines.push_back({level, std::string(names[level]).append(text)});
    if (listening) return listening(level, text);
    std::fprintf(stderr, "%s\n", lastLines.back().text.c_str());
}

std::vector<Log::Line> Log::LastLines() {
    std::lock_guard lock(writing);
    return lastLines;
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
void joining::Add(std::string& to, double part) {
    if (float(part) == part)
        AddNumber(to, float(part)); // in fewer digits
    else
        AddNumber(to, part);
}
void joining::Add(std::string& to, long long part) { AddNumber(to, part); }
