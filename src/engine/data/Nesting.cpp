#include "engine/data/Nesting.h"

using namespace std::string_view_literals;

// The last character of the text or comment that begins at this place; the same place if none does.
static std::size_t EndOfWords(std::string_view json, std::size_t at) {
    std::string_view start = json.substr(at, 2);
    if (start == "//") return json.find_first_of("\n\r\0"sv, at);
    if (start == "/*") return std::min(json.find("*/", at + 2), json.npos - 1) + 1;
    if (start.starts_with('"'))
        for (at++; at < json.size() && json[at] != '"';) at += json[at] == '\\' ? 2 : 1;
    return at;
}

bool IsNestedTooDeeply(std::string_view json) {
    constexpr int DEEPEST = 200; // ten times as deep as the game's own content
    int depth = 0;
    for (std::size_t at = 0; at < json.size() && depth <= DEEPEST; at++) {
        if (json[at] == '[' || json[at] == '{') depth++;
        if (json[at] == ']' || json[at] == '}') depth--;
        at = EndOfWords(json, at);
        if (at == json.npos) break;
    }
    return depth > DEEPEST;
}
