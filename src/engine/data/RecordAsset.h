#pragma once
#include "engine/Resources.h"
#include "engine/data/Json.h"

// Reads a plain record from "PATH.json" in the content. Null: there is none that fits, and `error` says why.
template <class T> std::shared_ptr<T> RecordAt(const std::string& path, std::string& error) {
    auto record = std::make_shared<T>();
    std::string text = Resources::ReadText(path + ".json", &error);
    if (error.empty()) error = FromJson(text, *record).error;
    return error.empty() ? record : nullptr;
}

// For records that are assets themselves: ASSET(GachaMasterCollection, ReadRecord<GachaMasterCollection>).
template <class T> std::shared_ptr<const void> ReadRecord(const std::string& path, std::string& error) {
    return RecordAt<T>(path, error);
}
