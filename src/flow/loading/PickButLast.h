#pragma once
#include "engine/Random.h"

// Picks one of a loading screen's pictures or sounds by chance. Never picks the last one, unless it is the only one.
template <class T> const T& PickButLast(const std::vector<T>& list) {
    return list.at(std::size_t(Random::Below(std::max(1, int(list.size()) - 1))));
}
