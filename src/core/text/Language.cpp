#include "core/text/Language.h"
#include "core/config/GameConfig.h"
#include "engine/data/Settings.h"
#include "engine/draw/Font.h"

static const std::string KEY = "CurrentLanguage";

int Language::Current() {
    int index = Settings::GetInt(KEY, ENGLISH);
    return index >= 0 && index < int(GameConfig::LANGUAGES_CODE.size()) ? index : ENGLISH;
}
void Language::SetCurrent(int index) {
    Settings::SetInt(KEY, index);
    Font::SetLanguage(CurrentCode());
}
const std::string& Language::CurrentCode() { return GameConfig::LANGUAGES_CODE[std::size_t(Current())]; }
