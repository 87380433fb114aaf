#pragma once
#include "engine/Document.h"

// Charts come from many tools, and what one writes as a number is a text or missing for the next. These take a value as it was
// meant.
namespace ChartValue {
double Number(Value value);    // 0 where there is none
int Integer(Value value);      // without what stands behind the point
bool Flag(Value value);        // false is false, missing or an empty text; 0 is true
std::string Text(Value value); // 5 is "5"

Document Parse(std::string_view text);                   // throws what is wrong
std::vector<Value> Items(Value value, const char* name); // of a list, or the members of an object; throws where it is neither
} // namespace ChartValue
