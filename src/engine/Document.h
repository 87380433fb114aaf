#pragma once
#include "engine/Value.h"
#include <memory>

// A parsed JSON text. Its values are valid as long as any copy of the document exists.
class Document {
public:
    static Document Parse(std::string_view text, std::string& error); // not JSON: an empty document and an error
    static Document Read(const std::string& file);                    // a file of the content; errors are logged
    Value Root() const { return Value(tree.get()); }
    explicit operator bool() const { return tree != nullptr; }

    std::shared_ptr<const void> tree;
};
