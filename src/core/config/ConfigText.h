#pragma once
#include "engine/Colour.h"
#include <string>
#include <vector>

// Reads values from texts of the configuration, the same way on every machine and in every language. Returns false, and leaves
// the value alone, if the text doesn't fit.
namespace ConfigText {
bool Read(const std::string& text, bool& value); // from a number: true from 1 upwards
bool Read(const std::string& text, int& value);
bool Read(const std::string& text, float& value); // from texts such as "-1,250.5" and "2e3"
bool Read(const std::string& text, std::string& value);
bool Read(const std::string& text, Colour& value);             // from "#f80", "#ff8800", both also with alpha, or a colour's name
bool Read(const std::string& text, std::vector<float>& value); // from numbers with commas between: "1,2,3"
} // namespace ConfigText
