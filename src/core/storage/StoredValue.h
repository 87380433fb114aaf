#pragma once
#include "engine/Log.h"
#include "engine/TypeName.h"
#include "engine/data/DateTime.h"
#include "engine/data/Settings.h"
#include <functional>

// The type of a stored value. Backups contain its number, so the numbers must not change.
enum class TypeCode : int { Int16 = 7, Int32 = 9, Int64 = 11, Single = 13, String = 18 };

// A value in the player's settings, by its key:
//
//     static const StoredValue<int> VOLUME{"volume_level", 10};
//     if (VOLUME() < 10) VOLUME.Set(10);
//
// Reading gives the default, here 10, if nothing is stored under the key, or something of another type. A bool is stored as 1 or
// 0, and any number above 0 reads as true. A DateTime is stored as text.
template <class T> class StoredValue {
public:
    StoredValue(std::string key, T otherwise) : StoredValue(std::move(key), [otherwise] { return otherwise; }) {}
    // For a default that can change while the game runs.
    StoredValue(std::string key, std::function<T()> otherwise) : key(std::move(key)), otherwise(std::move(otherwise)) {}

    T operator()() const {
        if constexpr (IS_DATE)
            return DateTime::Parse(Settings::GetText(key)).value_or(otherwise());
        else if constexpr (TYPE == TypeCode::String)
            return Settings::GetText(key, otherwise());
        else if constexpr (TYPE == TypeCode::Single)
            return Settings::GetFloat(key, otherwise());
        else if constexpr (std::is_same_v<T, bool>)
            return Settings::GetInt(key, otherwise()) > 0;
        else
            return Settings::GetInt(key, otherwise());
    }
    void Set(const T& value) const {
        LogInfo("typecode: ", NameOf(TYPE), ", ", int(TYPE));
        if constexpr (IS_DATE)
            Settings::SetText(key, value.Format("MM/dd/yyyy HH:mm:ss"));
        else if constexpr (TYPE == TypeCode::String)
            Settings::SetText(key, value);
        else if constexpr (TYPE == TypeCode::Single)
            Settings::SetFloat(key, value);
        else
            Settings::SetInt(key, value);
    }
    void Delete() const { Settings::Delete(key); }

private:
    static constexpr bool IS_DATE = std::is_same_v<T, DateTime>;
    static constexpr TypeCode TYPE = std::is_integral_v<T>         ? TypeCode::Int32
                                     : std::is_floating_point_v<T> ? TypeCode::Single
                                                                   : TypeCode::String;
    std::string key;
    std::function<T()> otherwise;
};

// Declares a StoredValue as two functions of a class, one to read and one to change the value. Parameters that both functions
// take come last:
//
//     STORED(int, GetLoginDay, SetLoginDay, "login-day-" + bonus, 0, const std::string& bonus)
//     int day = GetLoginDay("winter");
//     SetLoginDay("winter", day + 1);
#define STORED(Type, get, set, key, otherwise, ...)                                                                              \
    static Type get(__VA_ARGS__) { return StoredValue<Type>(key, otherwise)(); }                                                 \
    static void set(__VA_ARGS__ __VA_OPT__(, ) const Type& value) { StoredValue<Type>(key, otherwise).Set(value); }
