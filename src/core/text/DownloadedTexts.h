#pragma once
#include <string>

// Adds the translations that come with downloaded content: a file like "TextTranslator.json". The game's own texts stay as they
// are.
void AddTexts(const std::string& file);
