#pragma once
#include "engine/Fields.h"
#include "engine/data/Result.h"

// For the functions below.
Result ReadJson(std::string_view text, const std::function<void(Value, FieldReader&)>& read);
Result ReadJson(Value value, const std::function<void(Value, FieldReader&)>& read);
std::string WriteJson(const std::function<void(NewValue)>& write, bool isPretty);

// Records as JSON texts, for files and requests: a struct with a Describe, or a list of them.
template <class T> std::string ToJson(const T& record) {
    return WriteJson([&record](NewValue to) { Kind<T>::Write(record, to); }, false);
}
template <class T> std::string ToPrettyJson(const T& record) { // in lines
    return WriteJson([&record](NewValue to) { Kind<T>::Write(record, to); }, true);
}

// Tells the first thing that doesn't fit, and reads the rest all the same. What is missing or null stays as it is in a new
// record; members that no field is called after are skipped.
template <class T, class Json> Result FromJson(const Json& text, T& record) { // or the Value of one that has been parsed
    record = {};
    return ReadJson(text, [&record](Value value, FieldReader& reader) { Kind<T>::Read(record, value, reader); });
}
