#pragma once
#include "engine/Value.h"
#include <memory>

// A parsed JSON text. Its values are valid as long as any copy of the document exists.
class Document {
public:
    static Document Parse(std::string_view text, std::string& error); // empty if the text isn't JSON; `error` says why
    static Document Read(const std::string& file); // reads a file of the content; empty if that fails, which is logged
    Value Root() const { return Value(tree.get()); }
    explicit operator bool() const { return tree != nullptr; }

    std::shared_ptr<const void> tree; // an nlohmann::ordered_json, without that library's header; null: empty
};
