#pragma once
#include "engine/Resources.h"
#include "engine/data/Json.h"

// Reads a plain record, which lies in the content as "PATH.json". None: the error says why.
template <class T> std::shared_ptr<T> RecordAt(const std::string& path, std::string& error) {
    auto record = std::make_shared<T>();
    std::string text = Resources::ReadText(path + ".json", &error);
    if (error.empty()) error = FromJson(text, *record).error;
    return error.empty() ? record : nullptr;
}

// For one that is an asset as it stands: ASSET(GachaMasterCollection, ReadRecord<GachaMasterCollection>).
template <class T> std::shared_ptr<const void> ReadRecord(const std::string& path, std::string& error) {
    return RecordAt<T>(path, error);
}
