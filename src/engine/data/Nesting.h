#pragma once
#include <string_view>

// Whether a JSON text is nested hundreds of levels deep: functions that visit all values would overflow the stack.
bool IsNestedTooDeeply(std::string_view json);
