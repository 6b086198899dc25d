#pragma once

class ScreenFactorySystem;

// The screens as they are when no live feature has others.
class DefaultScreensCreator {
public:
    static constexpr const char* Id = "default";
    enum LevelWonPriority { Default = 0, PiggyBank = 1, Pets = 2, BonusLevel = 100 };

    static void Register(ScreenFactorySystem& factory);
};
