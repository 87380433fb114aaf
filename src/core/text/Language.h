#pragma once
#include <string>

// The language in which the player reads: a place in GameConfig's LANGUAGES_CODE and LANGUAGES_NAME, kept from run to run.
namespace Language {
constexpr int ENGLISH = 1;

int Current(); // English until the player has another one
void SetCurrent(int index);
const std::string& CurrentCode();
} // namespace Language
