#pragma once
#include <array>
#include <string_view>
#include <utility>

// Tells types apart at run time, even those that are only declared.
using TypeId = const char*;
template <class T> struct TypeKey { static inline const char key = 0; };
template <class T> inline constexpr TypeId TYPE_ID = &TypeKey<T>::key;

// The name of a type, as the code spells it.
template <class T> constexpr std::string_view TypeName() {
    constexpr std::string_view text = __PRETTY_FUNCTION__; // "... [T = Slider]"
    constexpr std::size_t start = text.rfind("T = ") + 4;
    return text.substr(start, text.size() - start - 1);
}

namespace names {
template <auto V> constexpr std::string_view Member() {
    constexpr std::string_view text = __PRETTY_FUNCTION__; // "... [V = Song::UnlockType::ALL]", or "(Song::UnlockType)7]"
    constexpr std::size_t start = text.find_last_of(":) ") + 1;
    if constexpr (text[start] <= '9') return {};
    return text.substr(start, text.size() - start - 1);
}
template <class E, std::size_t... I> constexpr auto Table(std::index_sequence<I...>) {
    return std::array<std::string_view, sizeof...(I)>{Member<static_cast<E>(I)>()...};
}
} // namespace names

// The names of an enumeration's members, by their values from 0 to 63; empty: no member has this value. An enumeration that isn't
// a class needs a stated type: `enum State : int { ... }`.
template <class E> inline constexpr auto NAMES_OF = names::Table<E>(std::make_index_sequence<64>());

// The name of an enumeration's member; empty: no member has this value.
template <class E> constexpr std::string_view NameOf(E member) {
    auto i = static_cast<std::size_t>(member);
    return i < NAMES_OF<E>.size() ? NAMES_OF<E>[i] : std::string_view();
}
