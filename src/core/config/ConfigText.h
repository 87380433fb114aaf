#pragma once
#include "engine/Colour.h"
#include <string>
#include <vector>

// Reads what a text of the configuration means, the same on every machine and in every language. False where it is no such value:
// what was there stays.
namespace ConfigText {
bool Read(const std::string& text, bool& value); // a number, on from 1 upwards
bool Read(const std::string& text, int& value);
bool Read(const std::string& text, float& value);              // "-1,250.5", "2e3"
bool Read(const std::string& text, std::string& value);        // any text
bool Read(const std::string& text, Colour& value);             // "#f80", "#ff8800", both also with alpha, or a name
bool Read(const std::string& text, std::vector<float>& value); // "1,2,3"
} // namespace ConfigText
