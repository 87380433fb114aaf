#pragma once
#include <string>

// The language in which the player reads, as an index into GameConfig's LANGUAGES_CODE and LANGUAGES_NAME. The choice is stored.
namespace Language {
constexpr int ENGLISH = 1;

int Current(); // ENGLISH while no choice is stored
void SetCurrent(int index);
const std::string& CurrentCode();
void ChooseFont();                 // makes texts take the shapes that characters have in the current language
std::string_view GroupSeparator(); // stands between groups of three digits
char DecimalSign();                // '.' or ','
} // namespace Language
