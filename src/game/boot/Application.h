#pragma once

// What the program asks of the device's system. Here every load ends within its frame, so nobody looks at the priority.
class Application {
public:
    enum class LoadingPriority { BelowNormal, High };
    static inline LoadingPriority backgroundLoadingPriority = LoadingPriority::BelowNormal;
};
