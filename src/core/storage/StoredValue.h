#pragma once
#include "engine/data/Settings.h"
#include <functional>
#include <type_traits>

// A value in the player's settings: VolumeLevel() reads it, VolumeLevel.Set(7) changes it. The default is returned if nothing, or
// something of another type, is stored under the key. A flag is stored as 1 or 0; any number above 0 reads as true.
template <class T> class StoredValue {
public:
    StoredValue(std::string key, T otherwise) : StoredValue(std::move(key), [otherwise] { return otherwise; }) {}
    StoredValue(std::string key, std::function<T()> otherwise) : key(std::move(key)), otherwise(std::move(otherwise)) {}

    T operator()() const {
        if constexpr (std::is_same_v<T, bool>)
            return Settings::GetInt(key, otherwise()) > 0;
        else if constexpr (std::is_same_v<T, int>)
            return Settings::GetInt(key, otherwise());
        else if constexpr (std::is_same_v<T, float>)
            return Settings::GetFloat(key, otherwise());
        else
            return Settings::GetText(key, otherwise());
    }
    void Set(const T& value) const {
        if constexpr (std::is_same_v<T, float>)
            Settings::SetFloat(key, value);
        else if constexpr (std::is_same_v<T, std::string>)
            Settings::SetText(key, value);
        else
            Settings::SetInt(key, value);
    }

private:
    std::string key;
    std::function<T()> otherwise;
};
