/*
 * Walks a template's JSON tree and erases each "name", "use", "children" or child of the wrong
 * type, so that merging may read them unchecked.
 */
#include "engine/TemplateCheck.h"
#include "engine/Log.h"
#include "engine/Value.h"
#include <nlohmann/json.hpp>

using Json = nlohmann::ordered_json;

static void Check(Json& object, const std::string& place) {
    auto expected = [&place](const std::string& key, std::string_view what, const Json& found) {
        LogError(place, ", ", key, ": expected ", what, ", found ", Value(&found).Source());
    };
    for (auto entry = object.begin(); entry != object.end();) {
        // Without a slash, rfind gives npos, and npos + 1 wraps to 0, so the whole key stays.
        std::string key = entry.key().substr(entry.key().rfind('/') + 1); // "Label/children" is short for the children of "Label"
        Json& value = entry.value();
        bool isText = key == "name" || key == "use", isList = key == "children";
        if ((isText && !value.is_string()) || (isList && !value.is_array())) {
            expected(entry.key(), isText ? "a text" : "a list", value);
            // erase returns the entry that follows, so this path must not advance again.
            entry = object.erase(entry);
            continue;
        }
        ++entry;
        if (!isList) continue;
        std::erase_if(value.get_ref<Json::array_t&>(), [&](const Json& child) {
            if (!child.is_object()) expected(key, "an object", child);
            return !child.is_object();
        });
        // Only objects are left by now, so looking up a key is valid. An unnamed child appears as
        // its index among those left, such as "/2".
        for (std::size_t i = 0; i < value.size(); i++) {
            auto name = value[i].find("name");
            bool isNamed = name != value[i].end() && name->is_string();
            Check(value[i], place + (isNamed ? "/" + name->get<std::string>() : Join("/", i)));
        }
    }
}

void TakeOutMisfits(Json& object, const std::string& file) {
    if (object.is_object()) Check(object, file);
}
