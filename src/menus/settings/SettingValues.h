#pragma once
#include "core/SettingController.h"

// A setting as the player meets it: on or off, or one of several values that follow one another.
struct SettingValue {
    const char* name; // as SettingController calls it
    const SettingController::Flag* flag = nullptr;
    std::string (*text)() = nullptr;         // of the present value, where it is no flag
    void (*change)(int by) = nullptr;        // to the next value, or the previous one by -1; of a flag, what has to follow
    bool (*isThere)() = [] { return true; }; // it makes a difference here and now

    static const SettingValue* Find(const std::string& name);
};
