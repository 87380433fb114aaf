#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// The named render layers: which cameras see an object. Content names a layer on an object, and those below it take it over.
namespace Layers {
std::uint8_t Id(std::string_view name); // a new name gets a new id, 64 at most
const std::string& Name(std::uint8_t id);
} // namespace Layers
