#pragma once
#include "core/storage/BackupData.h"

// The base of the sections of the player's data, each of which has a family of keys in the settings. Nothing is kept in memory,
// so a value that was written elsewhere is seen at once.
class PrefsStorage {
public:
    static void SetValue(const std::string& key, int value);
    static void SetValue(const std::string& key, float value);
    static void SetValue(const std::string& key, const std::string& value);
    static void SetValue(const std::string& key,
                         std::same_as<bool> auto value) = delete; // each section has numbers of its own for yes
    static int GetValue(const std::string& key, int otherwise);
    static float GetValue(const std::string& key, float otherwise);
    static std::string GetValue(const std::string& key, const std::string& otherwise);
    static void DeleteValue(const std::string& key);

    // For backups.
    static std::string GetValueAsText(const std::string& key, TypeCode type);
    static void SetValueFromText(const std::string& key, const std::string& text, TypeCode type); // 0 for a bad number
};
