/*
 * Creates filters from content by the name of their kind. FILTER registers a maker for each class
 * during static initialisation, and Read later finds the maker by name and lets it fill in the
 * fields.
 */
#include "progression/achievements/filters/BaseAchievementFilter.h"
#include "engine/Log.h"
#include <map>

static std::map<std::string, FieldKind<FilterRef>::Make>& Kinds() {
    // Built on first use, because registrations in other source files may run before this file's
    // own statics are initialised.
    static std::map<std::string, FieldKind<FilterRef>::Make> kinds;
    return kinds;
}

// A name that is already taken keeps its first maker, and the result is false.
bool FieldKind<FilterRef>::Add(const char* kind, Make make) { return Kinds().emplace(kind, make).second; }

void FieldKind<FilterRef>::Read(FilterRef& field, Value value, FieldReader& reader) {
    if (value.Size() != 1) return reader.Expected("{ \"kind of filter\": { its fields } }", value);
    value.Each([&](const std::string& kind, Value fields) {
        auto known = Kinds().find(kind);
        if (known != Kinds().end())
            field = known->second(fields, reader);
        else
            reader.Complain(Join("there is no filter \"", kind, "\""));
    });
}

std::string BaseAchievementFilter::ReplaceKeyword(std::string text, std::string_view word, const std::string& by) {
    // The search goes on behind the inserted text, so a replacement containing the word is not
    // replaced again. The word must not be empty.
    for (std::size_t at = 0; (at = text.find(word, at)) != text.npos; at += by.size()) text.replace(at, word.size(), by);
    return text;
}
