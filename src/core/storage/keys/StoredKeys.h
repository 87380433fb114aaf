#pragma once
#include "core/GameMode.h"
#include "engine/Log.h"
#include "engine/data/DateTime.h"
#include "engine/data/Settings.h"

// The base of all that PlayerDataKeys is made of. Nothing is kept in memory: what is read comes out of the settings, and what
// changes is on the disk a moment later.
class StoredKeys {
public:
    using Text = const std::string&;

    // For values that must not be lost. What changes in one frame is written together, so that a price is never paid without the
    // goods.
    static void Store(Text key, int value);
    static void Store(Text key, Text value);
};

// A row makes two functions, the one that reads a value and the one that writes it. Behind their names stand the key, what is
// read while nothing is stored, and what both functions take. A flag is stored as 1 or 0, and set from 1 upwards. A date that
// isn't stored, or can't be read, is the first of January of the year 1.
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
