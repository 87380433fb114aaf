/*
 * Keeps returned blocks in lists by size, and takes from them before asking the heap.
 */
#include "engine/PooledMemory.h"
#include <array>
#include <new>
#include <vector>

#if __has_feature(address_sanitizer) // reused memory would hide a use after free
void* PooledMemory::Take(std::size_t size) { return ::operator new(size); }
void PooledMemory::Give(void* memory, std::size_t) { ::operator delete(memory); }
#else
static constexpr std::size_t STEP = 64; // bytes; sizes are rounded up to a multiple

static std::array<std::vector<void*>, 64>& Free() {
    static auto& free = *new std::array<std::vector<void*>, 64>;
    return free;
}

void* PooledMemory::Take(std::size_t size) {
    // Size 65 gives (65 + 63) / 64 = 1 after a full step, so 2 steps or 128 bytes. Lists end at 63
    // steps, 4032 bytes; larger blocks go straight to the heap.
    std::size_t i = (size + STEP - 1) / STEP;
    if (i >= Free().size() || Free()[i].empty()) return ::operator new(i* STEP);
    void* memory = Free()[i].back();
    Free()[i].pop_back();
    return memory;
}

void PooledMemory::Give(void* memory, std::size_t size) {
    // The size must round to the same step as in Take, or the block lands in the wrong list.
    std::size_t i = (size + STEP - 1) / STEP;
    if (i < Free().size())
        Free()[i].push_back(memory);
    else
        ::operator delete(memory);
}
#endif
