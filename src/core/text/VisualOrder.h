#pragma once
#include <string>

// A line as it is drawn, letter by letter from the left: Hebrew and Arabic, also amid other words, run from the right, and Arabic
// letters join. For what players write of themselves.
std::string InVisualOrder(const std::string& line);
