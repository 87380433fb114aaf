#pragma once
#include "core/SettingController.h"

// A setting as the player sees it: on or off, or one of several values in a fixed order.
struct SettingValue {
    const char* name; // as in SettingController
    const SettingController::Flag* flag = nullptr;
    std::string (*text)() = nullptr;         // the present value; null for flags
    void (*change)(int by) = nullptr;        // 1: next value, -1: previous one; for flags: called after the change
    bool (*isThere)() = [] { return true; }; // false: the setting has no effect here and now

    static const SettingValue* Find(const std::string& name);
};
