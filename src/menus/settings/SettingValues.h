#pragma once
#include "core/SettingController.h"

// A setting as the player sees it: on or off, or one of several values in a fixed order.
struct SettingValue {
    const char* name;                              // the setting's name in SettingController
    const SettingController::Flag* flag = nullptr; // null: the setting isn't just on or off
    std::string (*text)() = nullptr;               // gives the present value, as the player reads it; null for flags
    void (*change)(int by) = nullptr; // sets the next value for 1, the previous one for -1; for flags, called after a change
    bool (*isOffered)() = [] { return true; }; // false: the setting has no effect here and now

    static const SettingValue* Find(const std::string& name);
};
