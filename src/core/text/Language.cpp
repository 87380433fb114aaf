/*
 * Keeps the chosen language as a stored index, from which the language code, the font and the
 * signs in numbers are derived. They all go through Current, so that an index outside the list
 * can't reach the arrays.
 */
#include "core/text/Language.h"
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"
#include "engine/draw/Font.h"

static const StoredValue<int> CURRENT{"CurrentLanguage", Language::ENGLISH};

int Language::Current() {
    int index = CURRENT();
    return index >= 0 && index < int(GameConfig::LANGUAGES_CODE.size()) ? index : ENGLISH;
}

void Language::SetCurrent(int index) {
    // Stored first, because ChooseFont reads the choice back.
    CURRENT.Set(index);
    ChooseFont();
}

const std::string& Language::CurrentCode() { return GameConfig::LANGUAGES_CODE[Current()]; }

// The Chinese texts are in traditional characters, whatever their code says.
void Language::ChooseFont() { Font::SetLanguage(CurrentCode() == "zh-CN" ? "zh-TW" : CurrentCode()); }

std::string_view Language::GroupSeparator() {
    static constexpr std::string_view NARROW_SPACE = "\u202f", SPACE = "\u00a0"; // spaces at which no line breaks
    // In the order of LANGUAGES_CODE; the build stops if the two differ in length.
    static constexpr std::string_view SEPARATORS[] = {".", ",", ".", NARROW_SPACE, ".", ",", ",", ".", SPACE, ".", ","};
    static_assert(std::size(SEPARATORS) == std::tuple_size_v<decltype(GameConfig::LANGUAGES_CODE)>);
    return SEPARATORS[GameConfig::SETTING_LANGUAGE_ENABLE > 0 ? Current() : ENGLISH];
}

// English thus writes 1,234.5, and a language with another separator 1.234,5.
char Language::DecimalSign() { return GroupSeparator() == "," ? '.' : ','; }
