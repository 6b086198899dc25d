#include "AllocationCount.h"

#include <malloc.h>

#include <atomic>
#include <cstdlib>
#include <new>

namespace {
std::atomic<std::int64_t> allocationCount = 0;

void* Counted(void* memory) {
    ++allocationCount;
    if (!memory) throw std::bad_alloc();
    return memory;
}
}  // namespace

std::int64_t AllocationCount::Now() { return allocationCount; }
std::int64_t AllocationCount::BytesInUse() { return std::int64_t(mallinfo2().uordblks); }

void* operator new(std::size_t size) { return Counted(std::malloc(size ? size : 1)); }
void* operator new(std::size_t size, std::align_val_t alignment) {
    const auto unit = std::size_t(alignment);
    return Counted(std::aligned_alloc(unit, (size + unit - 1) / unit * unit));
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
void operator delete(void* memory, std::align_val_t) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t, std::align_val_t) noexcept { std::free(memory); }
