#pragma once
#include "engine/Fields.h"
#include <optional>

// The type of a stored value. Backups contain these numbers, so they must not change.
enum class TypeCode : int { Int16 = 7, Int32 = 9, Int64 = 11, Single = 13, String = 18 };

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
