#pragma once
#include "engine/Fields.h"
#include "engine/data/Result.h"

// ReadJson lets `read` take what it wants from a JSON text or value. The result is the first mistake that `read` reports.
Result ReadJson(std::string_view text, const std::function<void(Value, FieldReader&)>& read);
Result ReadJson(Value value, const std::function<void(Value, FieldReader&)>& read);
// The JSON text of what `write` puts into its value.
std::string WriteJson(const std::function<void(NewValue)>& write, bool isPretty);

// Records as JSON texts, for files and requests: structs with a method Describe, or lists of them.
template <class T> std::string ToJson(const T& record) {
    return WriteJson([&record](NewValue to) { FieldKind<T>::Write(record, to); }, false);
}
template <class T> std::string ToPrettyJson(const T& record) { // on several lines, for people
    return WriteJson([&record](NewValue to) { FieldKind<T>::Write(record, to); }, true);
}

// Reads a record from a text or a Value. The result names the first value that doesn't fit; the others are read all the same.
// Missing and null members keep their default, unknown ones are skipped.
template <class T, class Json> Result FromJson(const Json& json, T& record) {
    record = {};
    return ReadJson(json, [&record](Value value, FieldReader& reader) { FieldKind<T>::Read(record, value, reader); });
}
