#pragma once
#include "engine/Document.h"

// Charts come from many tools, and what one writes as a number is a text or missing for the next. These take a value as it was
// meant, in notes and in events.
namespace ChartValue {
bool IsNumber(Value value);    // also as a text
double Number(Value value);    // 0 where there is none
int Integer(Value value);      // without what stands behind the point
bool Flag(Value value);        // false is false, missing or an empty text; 0 is true
std::string Text(Value value); // 5 is "5"

// Overlooks what harms nothing: broken characters in a text, a plus before a number, more text after the end. Throws what is
// wrong.
Document Parse(std::string_view text);

// Of a list, or the members of an object. Of anything else none; with a name it throws that.
std::vector<Value> Items(Value value, const char* name = nullptr);
} // namespace ChartValue
