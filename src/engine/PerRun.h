#pragma once
#include <functional>
#include <type_traits>
#include <vector>

// A function for each variable of PerRun that sets the variable back to its first value.
inline std::vector<std::function<void()>>& ValuesOfRun() {
    static auto& values = *new std::vector<std::function<void()>>;
    return values;
}
// For static variables whose value must not outlast one run of the game:
//     inline static bool isTold = PerRun(isTold, false);
// When the engine stops, the variable is set back to its first value, here false.
template <class T> T PerRun(T& variable, std::type_identity_t<T> first = {}) {
    ValuesOfRun().push_back([&variable, first] { variable = first; });
    return first;
}
// Sets all variables of PerRun back, when the engine stops.
inline void ForgetRun() {
    for (auto& setBack : ValuesOfRun()) setBack();
}
