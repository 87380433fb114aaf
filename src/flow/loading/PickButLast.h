#pragma once
#include "engine/Random.h"

// One of a loading screen's pictures or sounds, by chance. The last one only stands by: it is never picked, unless it is alone.
template <class T> const T& PickButLast(const std::vector<T>& list) {
    return list.at(std::size_t(Random::Below(std::max(1, int(list.size()) - 1))));
}
