#pragma once
#include <string>

// Adds translations that come with downloaded content, from a file like "TextTranslator.json". The game's own translations stay.
void AddTexts(const std::string& file);
