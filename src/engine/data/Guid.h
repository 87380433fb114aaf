#pragma once
#include <random>
#include <string>

// 128 bits by chance, as 8-4-4-4-12 digits: an id that nobody else has, and nobody can guess.
inline std::string MakeGuid() {
    std::random_device random;
    std::string id;
    for (int length : {8, 4, 4, 4, 12}) {
        if (!id.empty()) id += '-';
        while (length-- > 0) id += "0123456789abcdef"[random() % 16];
    }
    return id;
}
