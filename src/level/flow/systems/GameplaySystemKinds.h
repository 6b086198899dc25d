#pragma once
#include "level/flow/systems/GameplaySystems.h"

class LevelsBasedGameplay;

// Every gameplay system that there is. Each names itself beside its own code with its place in the order:
//
//     REGISTER_GAMEPLAY_SYSTEM(PieceGrassSystem, 15, level.PiecesManager(), level.GoalsSystem());
//
// 1 PiecesMerge, 2 Golden, 3 Dynamite, 4 Star, 5 SuperStar, 6 DivisibleBlocker, 7 Cannon, 8 ExplosiveBlocker,
// 9 Firework, 10 FlowerBoxLead, 11 BallEater, 12 RoomLock, 13 Chain, 15 Grass, 17 Brick, 18 ThatAffectsWater,
// 19 Portals, 20 TurnDoneNotifier: it calls those that are there by then.
class GameplaySystemKinds {
public:
    using Maker = void (*)(GameplaySystems& systems, LevelsBasedGameplay& level);

    static bool Add(int place, Maker maker);
    static void MakeAll(GameplaySystems& systems, LevelsBasedGameplay& level);
};

#define REGISTER_GAMEPLAY_SYSTEM(Class, place, ...)                                                         \
    [[maybe_unused]] static const bool isRegistered##Class = GameplaySystemKinds::Add(                      \
        place, []([[maybe_unused]] GameplaySystems& systems, [[maybe_unused]] LevelsBasedGameplay& level) { \
            systems.Add<Class>(__VA_ARGS__);                                                                \
        })
