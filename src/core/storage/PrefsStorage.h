#pragma once
#include "core/storage/BackupData.h"

// The base of classes that store a section of the player's data in the settings. Nothing is kept in memory, so that values
// written elsewhere are seen at once.
class PrefsStorage {
public:
    static void SetValue(const std::string& key, int value);
    static void SetValue(const std::string& key, float value);
    static void SetValue(const std::string& key, const std::string& value);
    static void SetValue(const std::string& key,
                         std::same_as<bool> auto value) = delete; // convert flags to numbers: sections use different ones
    static int GetValue(const std::string& key, int otherwise);
    static float GetValue(const std::string& key, float otherwise);
    static std::string GetValue(const std::string& key, const std::string& otherwise);
    static void DeleteValue(const std::string& key);

    // For backups, which contain all values as text.
    static std::string GetValueAsText(const std::string& key, TypeCode type);
    static void SetValueFromText(const std::string& key, const std::string& text, TypeCode type); // no number: stores 0
};
