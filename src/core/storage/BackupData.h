#pragma once
#include "engine/Fields.h"
#include <optional>

// How a value lies in the settings. The numbers travel in backups.
enum class TypeCode : int { Int16 = 7, Int32 = 9, Int64 = 11, Single = 13, String = 18 };

// A stored value on its way into a backup or out of one.
struct BackupData {
    std::string data, key;
    TypeCode typeCode = TypeCode::String;
    bool onlyGrows = false; // scores, and what has been opened or unlocked; coins are spent as well

    // What a backup takes along: id, name, scores, points, coins, songs, weeks, and all for the stage. None: it stays on the
    // device.
    static std::optional<TypeCode> TypeOf(std::string_view key);
    static std::vector<BackupData> All();

    void Apply() const;              // what the player has reached here meanwhile stays, if it is more
    void DeleteFromSettings() const; // unless it has changed
    void Describe(Fields& fields) { fields(FIELD(data))(FIELD(key))(FIELD(typeCode))(FIELD(onlyGrows)); }
};
