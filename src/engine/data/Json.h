#pragma once
#include "engine/Fields.h"
#include "engine/data/Result.h"

// ToJson and FromJson use these.
Result ReadJson(std::string_view text, const std::function<void(Value, FieldReader&)>& read);
Result ReadJson(Value value, const std::function<void(Value, FieldReader&)>& read);
std::string WriteJson(const std::function<void(NewValue)>& write, bool isPretty);

// Records as JSON texts, for files and requests: structs with a method Describe, or lists of them.
template <class T> std::string ToJson(const T& record) {
    return WriteJson([&record](NewValue to) { Kind<T>::Write(record, to); }, false);
}
template <class T> std::string ToPrettyJson(const T& record) { // over several lines
    return WriteJson([&record](NewValue to) { Kind<T>::Write(record, to); }, true);
}

// Reports the first value that doesn't fit, and reads the rest. What is missing or null keeps its default; unknown members are
// skipped.
template <class T, class Json> Result FromJson(const Json& text, T& record) { // json: a text or a Value
    record = {};
    return ReadJson(text, [&record](Value value, FieldReader& reader) { Kind<T>::Read(record, value, reader); });
}
