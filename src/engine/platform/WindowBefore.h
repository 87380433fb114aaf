#pragma once
#include <string>

// When the program starts anew in its own place, its window seems to go on: the old one stays on the screen, with its last
// picture, until the new one has come.
namespace WindowBefore {
void Leave(const std::string& place); // the program ends now
std::string TakePlace();              // empty: there was none
void Remove();                        // the new one shows its first picture
} // namespace WindowBefore
