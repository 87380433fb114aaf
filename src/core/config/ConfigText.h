#pragma once
#include "engine/Colour.h"
#include <string>
#include <vector>

// Reads values from texts of the configuration, the same way on every machine and in every language. Returns false, and leaves
// the value alone, if the text isn't one.
namespace ConfigText {
bool Read(const std::string& text, bool& value); // a number; true from 1 upwards
bool Read(const std::string& text, int& value);
bool Read(const std::string& text, float& value); // "-1,250.5", "2e3"
bool Read(const std::string& text, std::string& value);
bool Read(const std::string& text, Colour& value);             // "#f80", "#ff8800", both also with alpha, or a name
bool Read(const std::string& text, std::vector<float>& value); // "1,2,3"
} // namespace ConfigText
