/*
 * Connects callbacks that read or write values with JSON text. A text is parsed into a Document,
 * whose root goes through the overload for values; there a RecordReader collects the outcome.
 */
#include "engine/data/Json.h"
#include "engine/Document.h"
#include <nlohmann/json.hpp>

namespace {
struct RecordReader : FieldReader {
    Result result;

    RecordReader() { skipsUnknown = true; }

    SceneObject* Find(const std::string&) override { return nullptr; }

    void Complain(const std::string& mistake) override {
        // `result` is false once it holds a mistake, so later ones can't replace the first.
        if (result) result = Result::Failed(mistake);
    }
};
} // namespace

Result ReadJson(std::string_view text, const std::function<void(Value, FieldReader&)>& read) {
    std::string error;
    Document document = Document::Parse(text, error);
    return document ? ReadJson(document.Root(), read) : Result::Failed(error);
}

Result ReadJson(Value value, const std::function<void(Value, FieldReader&)>& read) {
    RecordReader reader;
    read(value, reader);
    return reader.result;
}

std::string WriteJson(const std::function<void(NewValue)>& write, bool isPretty) {
    using Json = nlohmann::ordered_json;
    Json root;
    write(NewValue(&root));
    // An indent of -1 gives a single line. Characters beyond ASCII are escaped, and invalid UTF-8
    // is replaced, where dump would otherwise throw.
    return root.dump(isPretty ? 4 : -1, ' ', true, Json::error_handler_t::replace);
}
