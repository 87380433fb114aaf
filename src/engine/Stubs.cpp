// Stands in until the parts exist.
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/draw/Animator.h"
void Animator::StepAll() {}
void Settings::Step(double) {}
Result Settings::Save() { return {}; }
void Files::Open(const std::string&) {}
void Settings::Open(const std::string&) {}
