#pragma once
#include <string_view>

// Whether a JSON text has lists and objects in one another by the hundred: whoever copies or walks its values goes down into all
// of them, and the stack would end.
bool IsNestedTooDeeply(std::string_view json);
