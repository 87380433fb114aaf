/*
 * Parses JSON text into a shared tree, or gives an empty document and a reason. Read adds the
 * loading of the file and logs either kind of failure.
 */
#include "engine/Document.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/data/Nesting.h"
#include <nlohmann/json.hpp>

Document Document::Parse(std::string_view text, std::string& error) {
    using Json = nlohmann::ordered_json;
    if (IsNestedTooDeeply(text)) {
        error = "too many lists or objects lie in one another";
        return {};
    }
    try {
        // The last two arguments make the parser throw on errors and skip comments in the text.
        return {std::make_shared<const Json>(Json::parse(text, nullptr, true, true))};
    } catch (const Json::exception& problem) { // thrown for numbers that are too large, too
        std::string what = problem.what();     // "[json.exception.parse_error.101] parse error at line 3, column 7: ..."
        // Cuts off the library's prefix: here `]` is at 31, so the message starts at 33, after the
        // space.
        error = what.substr(std::min(what.size(), what.find(']') + 2));
        return {};
    }
}

Document Document::Read(const std::string& file) {
    std::string error, text = Resources::ReadText(file, &error);
    // A file that couldn't be read isn't parsed, so its own error reaches the log.
    Document document = error.empty() ? Parse(text, error) : Document();
    if (!document) LogError(file, ": ", error);
    return document;
}
