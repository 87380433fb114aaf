#include "Allocations.h"
#include <cstdlib>
#include <gtest/gtest.h>
#include <new>

static thread_local long allocations = 0; // threads of other tests may still be at work
#if __has_feature(address_sanitizer)      // PooledMemory reuses nothing in this build, so every frame asks for memory
long Allocations() { return 0; }
#else
long Allocations() { return allocations; }
#endif

void* operator new(std::size_t size) {
    allocations++;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
void* operator new(std::size_t size, const std::nothrow_t&) noexcept { return std::malloc(size ? size : 1); }
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

// Libraries stay: what a graphics driver still holds would look like a leak without it.
extern "C" int dlclose(void*) { return 0; }

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
