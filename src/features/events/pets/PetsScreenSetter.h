#pragma once
#include <functional>
#include <vector>

#include "features/events/pets/PetsFeature.h"

class FeaturesSystem;
class LevelWonScreen;
class ScreenEntryManager;
class UiScreen;
struct GoalDefinition;

// Puts screens with pets in the place of those that the player knows, and takes them away again.
class PetsScreenSetter {
public:
    explicit PetsScreenSetter(ScreenFactorySystem& screenFactorySystem);

    EPet CurrentPet = EPet::Cat;

    // Both with the same answer: whether the levels have pets.
    void SetScreens(bool showGameplay);
    void RemoveScreens(bool showGameplay);

private:
    static constexpr const char *PetsScreenDelegateId = "pets_screen", *PetsIconId = "pets";
    static constexpr int kPriority = 2;

    LevelWonScreen* LevelWinScreen(const std::vector<GoalDefinition>& goals, int levelNumber, int starsCount,
                                   const std::function<void(bool)>& closeCallback);
    template <class Screen>
    std::function<void(UiScreen&)> ShowPetOn();

    ScreenFactorySystem& _screenFactorySystem;
    FeaturesSystem* _featuresSystem;
    ScreenEntryManager& _screenEntryManager;
};
