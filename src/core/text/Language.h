#pragma once
#include <string>

// The language in which the player reads: a place in GameConfig's LANGUAGES_CODE and LANGUAGES_NAME, kept from run to run.
namespace Language {
constexpr int ENGLISH = 1;

int Current(); // English until the player has another one
void SetCurrent(int index);
const std::string& CurrentCode();
void ChooseFont();                 // with the shapes that this language gives its characters
std::string_view GroupSeparator(); // between each three digits of a large number
char DecimalSign();
} // namespace Language
