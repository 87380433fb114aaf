#pragma once
#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Lines for whoever runs the game. An error says what was read, where, and what was expected. INFO lines reach the terminal only
// in debug mode or with isVerbose; the debug console and a listener get all lines. Secrets in web addresses are left out: user,
// password, and what follows the question mark.
namespace Log {
enum Level : int { INFO, WARNING, ERROR };

struct Line {
    Level level;
    std::string text;
};

inline bool isVerbose = false; // true: INFO lines reach the terminal in every mode

void Write(Level level, std::string_view text);
std::vector<Line> LastLines(); // the last 200 lines, the newest at the end
void Listen(
    std::function<void(Level, std::string_view)> listener); // gets all lines in place of the terminal; null: the terminal again
} // namespace Log

// How Join adds a text, a character or a number.
namespace joining {
inline void Add(std::string& to, std::string_view part) { to += part; }
inline void Add(std::string& to, char part) { to += part; }
void Add(std::string& to, double part);
void Add(std::string& to, long long part);
void Add(std::string& to, std::floating_point auto part) { Add(to, double(part)); }
void Add(std::string& to, std::integral auto part) { Add(to, (long long)(part)); }
} // namespace joining
// Puts texts and numbers together: Join("lane ", 3, " of ", name).
template <class... Parts> std::string Join(const Parts&... parts) {
    std::string text;
    (joining::Add(text, parts), ...);
    return text;
}

template <class... Parts> void LogInfo(const Parts&... parts) { Log::Write(Log::INFO, Join(parts...)); }
template <class... Parts> void LogWarning(const Parts&... parts) { Log::Write(Log::WARNING, Join(parts...)); }
template <class... Parts> void LogError(const Parts&... parts) { Log::Write(Log::ERROR, Join(parts...)); }
