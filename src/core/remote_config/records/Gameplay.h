#pragma once
#include "core/remote_config/IConfigModel.h"

namespace Tamber::Data::Remote::Config::Model {

// The level that unlocks a booster, and how it is introduced.
class RCM_BoostersTutorials : public IConfigModel {
    COLUMNS((bool, isAvailable, IsAvailable), (int, unlockLevel, UnlockLevel), (int, seedingAmount, SeedingAmount),
            (std::string, pieceInBoard, PieceInBoard))
};

// When each help of the board unlocks.
class RCM_GameplayTutorials : public IConfigModel {
    COLUMNS((int, orbUnlockLevel, OrbUnlockLevel), (int, unlockAllBoostersLevel, UnlockAllBoostersLevel),
            (std::vector<const RCM_BoostersTutorials*>, preboosters, Preboosters),
            (std::vector<const RCM_BoostersTutorials*>, boosters, Boosters))
};

// What scores on the board.
class RCM_ClearScore : public IConfigModel {
    COLUMNS((bool, isAvailable, IsAvailable),
            (std::vector<std::string>, blockersToIgnoreInScore, BlockersToIgnoreInScore),
            (std::vector<std::string>, goalsThatScore, GoalsThatScore), (int, mergePoints, MergePoints),
            (std::vector<int>, comboPoints, ComboPoints), (int, blockerDestroyedPoints, BlockerDestroyedPoints),
            (int, goalCollectedPoints, GoalCollectedPoints), (int, remainingMovesPoints, RemainingMovesPoints))
};

// Another number of moves, or another difficulty label, for one level.
class RCM_LevelTweaks : public IConfigModel {
    COLUMNS((int, moves, Moves), (int, levelLabeling, LevelLabeling))
};

// How fast the game's time passes.
class RCM_SpeedUp : public IConfigModel {
    COLUMNS((float, speedValue, SpeedValue))
};

}  // namespace Tamber::Data::Remote::Config::Model
