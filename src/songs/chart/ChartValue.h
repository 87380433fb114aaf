#pragma once
#include "engine/Document.h"

// Charts come from many tools: what one tool writes as a number, another writes as text or leaves out. These functions read a
// value as it was meant.
namespace ChartValue {
bool IsNumber(Value value);    // true also for a text such as "5"
double Number(Value value);    // 0 if the value isn't a number
int Integer(Value value);      // drops decimals
bool Flag(Value value);        // false for false, a missing value and an empty text; all else is true, even 0
std::string Text(Value value); // the number 5 becomes "5"

// Parses JSON, but tolerates broken characters in texts, a plus before numbers, and text after the end. Throws on other errors.
Document Parse(std::string_view text);

// The items of a list, or the members of an object. Any other value throws if a `name` is given, else returns none.
std::vector<Value> Items(Value value, const char* name = nullptr);
} // namespace ChartValue
