#pragma once
#include <functional>
#include <type_traits>
#include <vector>

// Makes what a static variable holds last for one run of the game:
//     inline static bool isTold = PerRun(isTold, false);
// When the engine stops, it is again what it was at first.
inline std::vector<std::function<void()>>& ValuesOfRun() {
    static auto& values = *new std::vector<std::function<void()>>;
    return values;
}
template <class T> T PerRun(T& variable, std::type_identity_t<T> first = {}) {
    ValuesOfRun().push_back([&variable, first] { variable = first; });
    return first;
}
inline void ForgetRun() {
    for (auto& setBack : ValuesOfRun()) setBack();
}
