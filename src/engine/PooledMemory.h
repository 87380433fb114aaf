#pragma once
#include <cstddef>

// Memory for small things that come and go in every frame: what is given back is used again, so that a settled scene allocates
// nothing. Main thread only.
namespace PooledMemory {
void* Take(std::size_t size);
void Give(void* memory, std::size_t size);
} // namespace PooledMemory

// A class that derives from this is made there.
struct Pooled {
    static void* operator new(std::size_t size) { return PooledMemory::Take(size); }
    static void operator delete(void* memory, std::size_t size) { PooledMemory::Give(memory, size); }
};
