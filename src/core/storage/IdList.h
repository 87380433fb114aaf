#pragma once
#include <string>
#include <vector>

// Ids that are stored in one text, with commas between them.
namespace IdList {
std::vector<std::string> Split(const std::string& text);
std::string Join(const std::vector<std::string>& ids);
} // namespace IdList
