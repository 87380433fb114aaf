#pragma once
#include <algorithm>
#include <random>
#include <vector>

// Random numbers, the same in each simulated run.
namespace Random {
std::mt19937& Generator(); // also for std::shuffle
int Below(int count);      // 0 to count - 1
float Between(float low, float high);

// Takes `count` items from a list, in random order; all items of a shorter list.
template <class T> std::vector<T> TakeRandom(std::vector<T> list, int count, std::mt19937& generator = Generator()) {
    std::shuffle(list.begin(), list.end(), generator);
    if (std::size_t(count) < list.size()) list.erase(list.begin() + count, list.end());
    return list;
}
} // namespace Random
