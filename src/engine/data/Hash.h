#pragma once
#include <cstdint>
#include <string_view>

// A number for a text that is the same on every machine and in every version, for names of stored files.
constexpr std::uint64_t HashOf(std::string_view text) {
    std::uint64_t hash = 0xcbf29ce484222325;
    for (unsigned char c : text) hash = (hash ^ c) * 0x100000001b3;
    return hash;
}
