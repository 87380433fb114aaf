#pragma once
#include <random>
#include <string>

// A random id of 128 bits, as 8-4-4-4-12 digits: unique, and nobody can guess it.
inline std::string MakeGuid() {
    std::random_device random;
    std::string id;
    for (int length : {8, 4, 4, 4, 12}) {
        if (!id.empty()) id += '-';
        while (length-- > 0) id += "0123456789abcdef"[random() % 16];
    }
    return id;
}
