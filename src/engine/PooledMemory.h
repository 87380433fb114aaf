#pragma once
#include <cstddef>

// Memory for small objects that come and go in every frame: a running scene allocates nothing. Main thread only.
namespace PooledMemory {
void* Take(std::size_t size);
void Give(void* memory, std::size_t size);
} // namespace PooledMemory

// Base of classes whose objects lie in pooled memory.
struct Pooled {
    static void* operator new(std::size_t size) { return PooledMemory::Take(size); }
    static void operator delete(void* memory, std::size_t size) { PooledMemory::Give(memory, size); }
};
