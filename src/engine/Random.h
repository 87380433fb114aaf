#pragma once
#include <algorithm>
#include <random>
#include <vector>

// Chance, for all who need no numbers of their own. In a simulated run it falls out the same each time.
namespace Random {
std::mt19937& Generator(); // also for std::shuffle
int Below(int count);      // from 0 on
float Between(float low, float high);

// So many of the list in random order; all of it where it has fewer.
template <class T> std::vector<T> TakeRandom(std::vector<T> list, int count, std::mt19937& generator = Generator()) {
    std::shuffle(list.begin(), list.end(), generator);
    if (std::size_t(count) < list.size()) list.erase(list.begin() + count, list.end());
    return list;
}
} // namespace Random
