#pragma once
#include <cstdint>

// What this program asks for with new, on all threads.
class AllocationCount {
public:
    static std::int64_t Now();  // how often since it began
    static std::int64_t BytesInUse();
};
