// Stands in until the parts exist.
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
void Settings::Step(double) {}
Result Settings::Save() { return {}; }
void Files::Open(const std::string&) {}
void Settings::Open(const std::string&) {}
