/*
 * Cleans each line of secrets, keeps it among the last 200, and hands it to the listener or else
 * to the terminal. One mutex guards the kept lines and the listener. The end of the code turns
 * numbers into text for Join.
 */
#include "engine/Log.h"
#include "engine/debug/Console.h"
#include <charconv>
#include <cstdio>
#include <mutex>

static std::function<void(Log::Level, std::string_view)> listening;
static std::vector<Log::Line> lastLines;
static std::mutex writing; // background threads log, too

// Leaves out of web addresses the user, the password, and what follows the question mark.
static std::string WithoutSecrets(std::string_view text) {
    constexpr std::string_view ENDS = " \t\r\n\"<>";
    std::string open;
    while (!text.empty()) {
        std::size_t end = std::min(text.size(), text.find_first_of(ENDS));
        std::string_view word = text.substr(0, end), rest = text.substr(end, 1);
        text.remove_prefix(end + rest.size());
        std::size_t query = word.find('?');
        // A word without "://" is cut only if a "=" follows its question mark: "/list?key=1"
        // becomes "/list", while "ready?" stays whole.
        if (word.find("://") != word.npos || word.find('=', query) != word.npos) word = word.substr(0, query);
        if (std::size_t scheme = word.find("://"); scheme != word.npos) {
            open += word.substr(0, scheme + 3);
            word.remove_prefix(scheme + 3);
            // The "@" is sought only before the first slash, so one in the path stays.
            word.remove_prefix(word.substr(0, word.find('/')).rfind('@') + 1); // npos + 1 is 0
        }
        open.append(word).append(rest);
    }
    return open;
}

void Log::Write(Level level, std::string_view written) {
    std::string text = WithoutSecrets(written);
    static const char* const names[] = {"", "warning: ", "error: "};
    // Held during the listener's call too, so a listener must not log or call LastLines.
    std::lock_guard lock(writing);
    if (lastLines.size() == 200) lastLines.erase(lastLines.begin());
    lastLines.push_back({level, names[level] + text});
    // The listener gets the level separately, so its text lacks the "error: " that the kept line
    // has.
    if (listening) return listening(level, text);
    if (level > INFO || isVerbose || Console::isAllowed) std::fprintf(stderr, "%s\n", lastLines.back().text.c_str());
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
    // Enough for the longest results, 24 characters for a double and 20 for a long long, so no
    // error is checked.
    char buffer[32];
    auto end = std::to_chars(buffer, buffer + sizeof buffer, number).ptr;
    to.append(buffer, end);
}

void joining::Add(std::string& to, double part) {
    if (float(part) == part)
        AddNumber(to, float(part)); // a float needs fewer digits, as in 0.1
    else
        AddNumber(to, part);
}

void joining::Add(std::string& to, long long part) { AddNumber(to, part); }
