#pragma once
#include <memory>
#include <string>

// Content that is loaded once and shared: a sprite, a sound, a data record. It lives as long as somebody holds it.
template <class T> using Asset = std::shared_ptr<const T>;

struct AssetName {
    const char* type; // the address of a TypeKey
    std::string path;
};
