#pragma once
#include "engine/Fields.h"
#include <optional>

// How a value lies in the settings. The numbers travel in backups.
enum class TypeCode : int { Int16 = 7, Int32 = 9, Int64 = 11, Single = 13, String = 18 };

// A stored value on its way into a backup or out of one.
struct BackupData {
    std::string data, key;
    TypeCode typeCode = TypeCode::String;

    static std::optional<BackupData> FromStoredSetting(const std::string& key, TypeCode type); // none when nothing is stored
    void Describe(Fields& fields) { fields(FIELD(data))(FIELD(key))(FIELD(typeCode)); }
};
