#pragma once
#include "engine/TypeName.h"
#include <memory>
#include <string>

// Content that is loaded once and shared: a sprite, a sound, a data record. It lives as long as somebody holds it.
template <class T> using Asset = std::shared_ptr<const T>;

struct AssetName {
    TypeId type;
    std::string path; // in the content, without its ending
};
