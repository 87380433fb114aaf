#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// The named layers, which decide which cameras see an object. Content names an object's layer; its children take it over.
namespace Layers {
std::uint8_t Id(std::string_view name); // a new name gets the next id; after 64 names, 0
const std::string& Name(std::uint8_t id);
} // namespace Layers
