#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

// Removes from a template what couldn't be merged with others: names that aren't texts, children that aren't objects. Logs each
// with its place.
void TakeOutMisfits(nlohmann::ordered_json& object, const std::string& file);
