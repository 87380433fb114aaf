/*
 * Fills a map of texts from JSON files and answers lookups from it; a file that can't be read or
 * parsed is logged and changes nothing.
 */
#include "engine/platform/RemoteValues.h"
#include "engine/Document.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include <filesystem>

void SimulatedRemoteValues::Read(const std::string& file) {
    std::error_code failed;
    if (!std::filesystem::exists(file, failed)) return;
    std::string text;
    constexpr std::size_t LARGEST = 16 << 20; // bytes
    Result result = Files::ReadWhole(file, text, LARGEST);
    if (!result) return LogError(result.error);
    Document document = Document::Parse(text, result.error);
    if (!document) return LogError(file, ": ", result.error);
    if (!document.Root().IsObject()) return LogError(file, ": expected keys and texts, found ", document.Root().Source());
    // An entry that isn't a text costs only itself: the others are taken, and an older value under
    // its key stays.
    document.Root().Each([&](const std::string& key, Value value) {
        if (value.IsText())
            values[key] = value.Text();
        else
            LogError(file, ", ", key, ": expected a text, found ", value.Source());
    });
}

std::optional<std::string> SimulatedRemoteValues::RemoteValueAsText(const std::string& key) const {
    auto found = values.find(key);
    // An empty text counts as a value, too.
    return found == values.end() ? std::nullopt : std::optional(found->second);
}
