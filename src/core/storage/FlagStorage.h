#pragma once
#include "core/storage/PrefsStorage.h"

// Which hard modes are open, by keys of their owners' choice.
class FlagStorage : public PrefsStorage {
public:
    bool GetFlag(const std::string& key) { return GetValue(key + "-hard-mode-unlock", 0) == 1; }
    void SetFlag(const std::string& key, bool flag) { SetValue(key + "-hard-mode-unlock", flag ? 1 : 0); }
};
