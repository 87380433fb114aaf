#pragma once
#include <string>
#include <vector>

// Lists of ids as one text, with commas between the ids.
namespace IdList {
std::vector<std::string> Split(const std::string& text);
std::string Join(const std::vector<std::string>& ids);
} // namespace IdList
