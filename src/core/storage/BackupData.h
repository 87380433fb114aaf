#pragma once
#include "core/storage/StoredValue.h"
#include "engine/Fields.h"

// One stored value, as a backup contains it.
struct BackupData {
    std::string data; // the value, written as text
    std::string key;
    TypeCode typeCode = TypeCode::String;
    bool onlyGrows = false; // a score or an unlock, which never gets smaller; false for coins and texts

    // The type of a value that belongs in backups: the player's id, name, scores, PP, coins, songs, weeks and looks. None:
    // backups leave the value with this key out.
    static std::optional<TypeCode> TypeOf(std::string_view key);
    static std::vector<BackupData> All(); // all values for a backup; empty for a new player

    void Apply() const;              // stores the value, unless the score or unlock on this device is higher
    void DeleteFromSettings() const; // deletes the stored value, unless it has changed since the backup was made
    void Describe(Fields& fields) { fields(FIELD(data))(FIELD(key))(FIELD(typeCode))(FIELD(onlyGrows)); }
};
