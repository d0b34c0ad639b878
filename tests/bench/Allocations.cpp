#include "Allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

static std::atomic<long> things;

long thingsInMemory() { return things; }

// The other forms of new and delete call these.
void* operator new(size_t size) {
    void* const room = std::malloc(size > 0 ? size : 1);
    if (!room) throw std::bad_alloc();
    things.fetch_add(1, std::memory_order_relaxed);
    return room;
}

void operator delete(void* room) noexcept {
    if (!room) return;
    things.fetch_sub(1, std::memory_order_relaxed);
    std::free(room);
}
void operator delete(void* room, size_t) noexcept { operator delete(room); }
