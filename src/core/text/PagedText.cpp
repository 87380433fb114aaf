/*
 * Reads a text file into pages, wordings and lines by splitting it three times, from the largest
 * part to the smallest, and registers this as the way to load a PagedText asset.
 */
#include "core/text/PagedText.h"
#include "engine/Resources.h"
#include "engine/data/Trim.h"

static std::vector<std::string_view> Split(std::string_view text, std::string_view by) {
    std::vector<std::string_view> parts;
    for (std::size_t end; (end = text.find(by)) != text.npos; text.remove_prefix(end + by.size()))
        parts.push_back(text.substr(0, end));
    // The rest is a part even if it is empty, so an empty text still has one page with one wording
    // of one empty line.
    parts.push_back(text);
    return parts;
}

PagedText PagedText::Read(std::string_view text) {
    PagedText read;
    // Pages come first, because their mark contains the one for lines.
    for (std::string_view page : Split(text, "\n--")) {
        auto& wordings = read.pages.emplace_back();
        for (std::string_view wording : Split(page, "++")) {
            Lines& lines = wordings.emplace_back();
            for (std::string_view line : Split(wording, "--")) lines.emplace_back(Trimmed(line));
        }
    }
    return read;
}

static std::shared_ptr<const void> ReadFile(const std::string& path, std::string& error) {
    std::string text = Resources::ReadText(path + ".txt", &error);
    return error.empty() ? std::make_shared<PagedText>(PagedText::Read(text)) : nullptr;
}

ASSET(PagedText, ReadFile);
