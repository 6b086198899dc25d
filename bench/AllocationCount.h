#pragma once
#include <cstdint>

// How often this program asked for memory with new since it began, on all threads.
class AllocationCount {
public:
    static std::int64_t Now();
};
