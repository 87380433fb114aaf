/*
 * Turns lists of ids into text and back; an empty list gives an empty text.
 */
#include "core/storage/IdList.h"
#include <sstream>

std::vector<std::string> IdList::Split(const std::string& text) {
    std::vector<std::string> ids;
    std::istringstream rest(text);
    // Empty parts are dropped, so "a,,b," gives a and b.
    for (std::string id; std::getline(rest, id, ',');)
        if (!id.empty()) ids.push_back(id);
    return ids;
}

std::string IdList::Join(const std::vector<std::string>& ids) {
    std::string text;
    for (auto& id : ids) text += (text.empty() ? "" : ",") + id;
    return text;
}
