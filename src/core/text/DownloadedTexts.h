#pragma once
#include <string>

// Downloaded content may tell of what is new in texts of its own. They lie in such a file as the game's, which stay as they are.
void AddTexts(const std::string& file);
