#pragma once

// What the program asks of the device's system.
class Application {
public:
    enum class LoadingPriority { BelowNormal, High };
    static inline LoadingPriority backgroundLoadingPriority = LoadingPriority::BelowNormal;
};
