#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

// Takes out of a template what others couldn't be put together with: names that aren't texts, children that aren't objects. Each
// is told with its place.
void TakeOutMisfits(nlohmann::ordered_json& object, const std::string& file);
