/*
 * Keeps the secrets of a NAME=value file in memory and lets the environment take precedence. Open
 * replaces all that an earlier call has read, so it has to run before anything asks for a secret
 * that only the file holds.
 */
#include "core/config/Secrets.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Trim.h"
#include <cstdlib>
#include <filesystem>
#include <map>
#include <sstream>

static std::map<std::string, std::string> secrets;

static std::vector<std::string> GetList(const std::string& name) { // a secret with several values, separated by commas
    std::vector<std::string> list;
    std::istringstream all(Secrets::Get(name));
    // Blanks around a comma stay, and "a,,b" gives an empty entry in the middle.
    for (std::string one; std::getline(all, one, ',');) list.push_back(one);
    return list;
}

void Secrets::Open(const std::string& file) {
    constexpr std::size_t LARGEST = 64 << 10; // bytes
    secrets.clear();
    std::string text;
    // A missing file is no error; then only the environment supplies secrets.
    if (std::filesystem::exists(file))
        if (Result read = Files::ReadWhole(file, text, LARGEST); !read) LogError(read.error);
    if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3); // the byte order mark that some editors write
    std::istringstream lines(text);
    int number = 1;
    for (std::string line; std::getline(lines, line); number++) {
        std::string_view entry = Trimmed(line); // copying often brings blanks along
        // The first "=" separates, so a value may contain more of them: "TOKEN=a=b" gives "a=b". A
        // line that begins with "=" has no name and is refused.
        std::size_t sign = entry.find('=');
        if (sign != entry.npos && sign > 0)
            secrets[std::string(Trimmed(entry.substr(0, sign)))] = Trimmed(entry.substr(sign + 1));
        else if (!entry.empty() && entry[0] != '#')
            LogError(file, ", line ", number,
                     ": expected NAME=value"); // the line itself isn't logged, since it may hold a secret
    }
    // The lists come last, since GetList uses Get, which needs the filled map.
    GameConfig::LIST_KEYS = GetList("LIST_KEYS");
    GameConfig::LIST_SECRETS = GetList("LIST_SECRETS");
}

std::string Secrets::Get(const std::string& name) {
    // A variable that is set but empty counts as given, and hides the file's entry.
    if (const char* given = std::getenv(("ZUVO_" + name).c_str())) return given;
    auto found = secrets.find(name);
    return found == secrets.end() ? "" : found->second;
}
