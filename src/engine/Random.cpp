/*
 * Draws numbers from one shared generator that starts with its default seed, so sequences can be
 * repeated.
 */
#include "engine/Random.h"

std::mt19937& Random::Generator() {
    static std::mt19937 generator;
    return generator;
}

int Random::Below(int count) { return std::uniform_int_distribution(0, count - 1)(Generator()); }
float Random::Between(float low, float high) { return std::uniform_real_distribution(low, high)(Generator()); }
