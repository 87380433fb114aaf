#pragma once
#include "core/storage/StoredValue.h"
#include "engine/Fields.h"

// One stored value, as a backup contains it.
struct BackupData {
    std::string data, key;
    TypeCode typeCode = TypeCode::String;
    bool onlyGrows = false; // the value never gets smaller, as with scores and unlocks, but not coins

    // The type of a value that belongs in backups: the player's id, name, scores, PP, coins, songs, weeks and things for the
    // stage. None: backups leave this value out.
    static std::optional<TypeCode> TypeOf(std::string_view key);
    static std::vector<BackupData> All(); // all values for a backup; empty for a new player

    void Apply() const;              // stores the value, unless a score or unlock on this device is higher
    void DeleteFromSettings() const; // deletes the stored value, unless it has changed since
    void Describe(Fields& fields) { fields(FIELD(data))(FIELD(key))(FIELD(typeCode))(FIELD(onlyGrows)); }
};
