#pragma once
#include "engine/Value.h"
#include <memory>

// A parsed JSON text. Its values live as long as one of its copies does.
class Document {
public:
    static Document Parse(std::string_view text, std::string& error); // a text that isn't JSON gives one without a root
    static Document Read(const std::string& file);                    // of the content; tells what is wrong with it
    Value Root() const { return Value(tree.get()); }
    explicit operator bool() const { return tree != nullptr; }

    std::shared_ptr<const void> tree;
};
