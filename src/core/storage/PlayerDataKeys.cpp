#include "core/storage/PlayerDataKeys.h"
#include "engine/data/Number.h"

void PlayerDataKeys::Store(Text key, int value) {
    Settings::SetInt(key, value);
    Settings::SaveSoon();
}
void PlayerDataKeys::Store(Text key, Text value) {
    Settings::SetText(key, value);
    Settings::SaveSoon();
}

std::string PlayerDataKeys::GetCachedSongPPListOrDefault(Text table, Text otherwise) {
    std::string list = GetCachedSongPPList(table);
    return list.empty() ? otherwise : list;
}

std::array<std::string, 3> PlayerDataKeys::GetNoteColorKeys(Text note) {
    return {"NOTE-Color-R-" + note, "NOTE-Color-G-" + note, "NOTE-Color-B-" + note};
}
Colour PlayerDataKeys::GetNoteColor(Text note) {
    auto [red, green, blue] = GetNoteColorKeys(note);
    return {Settings::GetFloat(red, 1), Settings::GetFloat(green, 1), Settings::GetFloat(blue, 1), 1};
}
void PlayerDataKeys::SetNoteColor(Text note, Colour colour) {
    auto [red, green, blue] = GetNoteColorKeys(note);
    Settings::SetFloat(red, colour.r);
    Settings::SetFloat(green, colour.g);
    Settings::SetFloat(blue, colour.b);
}

bool PlayerDataKeys::IsAppVersionLogged() {
    static const std::string KEY = "LogCurrentEngineVersion";
    bool isLogged = Settings::GetText(KEY) == GameConfig::GAME_VERSION_STR;
    if (!isLogged) Store(KEY, GameConfig::GAME_VERSION_STR);
    return isLogged;
}

static const std::string DEBUG_OFFSET = "debug-offset-time";
std::int64_t PlayerDataKeys::GetDebugOffsetTime() {
    return ParseNumber<std::int64_t>(Settings::GetText(DEBUG_OFFSET)).value_or(0);
}
void PlayerDataKeys::SetDebugOffsetTime(std::int64_t ticks) { Store(DEBUG_OFFSET, ticks ? Join(ticks) : ""); }
