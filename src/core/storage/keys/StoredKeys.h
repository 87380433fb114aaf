#pragma once
#include "core/GameMode.h"
#include "engine/Log.h"
#include "engine/data/DateTime.h"
#include "engine/data/Settings.h"

// The base of the classes that make up PlayerDataKeys. Nothing is kept in memory: values are read from the settings, and changes
// are on the disk a moment later.
class StoredKeys {
public:
    using Text = const std::string&;

    // Writes a value to the settings. Changes of one frame reach the disk together, so that a crash can't take the player's coins
    // without giving what they bought.
    static void Store(Text key, int value);
    static void Store(Text key, Text value);
};

// Each macro defines two functions, which read and write one value. Its arguments are their names, the key, the default, and any
// parameters that both functions take. A flag is stored as 1 or 0; any number above 0 reads as true. A date that isn't stored, or
// can't be read, reads as January 1 of the year 1.
#define KEY_INT(get, set, key, otherwise, ...)                                                                                   \
    static int get(__VA_ARGS__) { return Settings::GetInt(key, otherwise); }                                                     \
    static void set(__VA_ARGS__ __VA_OPT__(, ) int value) { Store(key, value); }
#define KEY_FLAG(get, set, key, otherwise, ...)                                                                                  \
    static bool get(__VA_ARGS__) { return Settings::GetInt(key, otherwise) > 0; }                                                \
    static void set(__VA_ARGS__ __VA_OPT__(, ) bool value) { Store(key, value); }
#define KEY_TEXT(get, set, key, otherwise, ...)                                                                                  \
    static std::string get(__VA_ARGS__) { return Settings::GetText(key, otherwise); }                                            \
    static void set(__VA_ARGS__ __VA_OPT__(, ) Text value) { Store(key, value); }
#define KEY_DATE(get, set, key)                                                                                                  \
    static DateTime get() { return DateTime::Parse(Settings::GetText(key)).value_or(DateTime()); }                               \
    static void set(DateTime value) { Store(key, value.Format("MM/dd/yyyy HH:mm:ss")); }
