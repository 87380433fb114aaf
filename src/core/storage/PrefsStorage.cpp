/*
 * Passes typed values to the settings and converts them to and from text for backups. The overload
 * of SetValue or GetValue follows from the type of the argument, whereas the text functions are
 * told the type by a TypeCode. Both text functions must sort the codes alike, or a value would
 * come back as another type.
 */
#include "core/storage/PrefsStorage.h"
#include "engine/Log.h"
#include "engine/data/Number.h"
#include "engine/data/Settings.h"
#include <algorithm>

// Stores nothing: it only logs the type that is about to be written.
static void Keep(TypeCode type) { LogInfo("typecode: ", NameOf(type), ", ", int(type)); }

void PrefsStorage::SetValue(const std::string& key, int value) {
    Keep(TypeCode::Int32);
    Settings::SetInt(key, value);
}

void PrefsStorage::SetValue(const std::string& key, float value) {
    Keep(TypeCode::Single);
    Settings::SetFloat(key, value);
}

void PrefsStorage::SetValue(const std::string& key, const std::string& value) {
    Keep(TypeCode::String);
    Settings::SetText(key, value);
}

int PrefsStorage::GetValue(const std::string& key, int otherwise) { return Settings::GetInt(key, otherwise); }
float PrefsStorage::GetValue(const std::string& key, float otherwise) { return Settings::GetFloat(key, otherwise); }

std::string PrefsStorage::GetValue(const std::string& key, const std::string& otherwise) {
    return Settings::GetText(key, otherwise);
}

void PrefsStorage::DeleteValue(const std::string& key) { Settings::Delete(key); }

static bool IsInteger(TypeCode type) { return type == TypeCode::Int16 || type == TypeCode::Int32 || type == TypeCode::Int64; }

std::string PrefsStorage::GetValueAsText(const std::string& key, TypeCode type) {
    // All three integer codes are read as int, just as SetValueFromText writes them.
    if (IsInteger(type)) return Join(Settings::GetInt(key));
    return type == TypeCode::Single ? Join(Settings::GetFloat(key)) : Settings::GetText(key);
}

void PrefsStorage::SetValueFromText(const std::string& key, const std::string& text, TypeCode type) {
    if (IsInteger(type))
        Settings::SetInt(key, ParseNumber<int>(text).value_or(0));
    else if (type == TypeCode::Single) {
        // Works on a copy, since the text itself is const. "0,5" becomes "0.5" and is stored as
        // 0.5; a text that still can't be parsed is stored as 0.
        std::string number = text; // older versions wrote "0,5" in some languages
        std::ranges::replace(number, ',', '.');
        Settings::SetFloat(key, ParseNumber<float>(number).value_or(0));
    } else
        Settings::SetText(key, text);
}
