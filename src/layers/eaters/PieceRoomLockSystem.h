#pragma once
#include "level/flow/systems/GamePlaySystem.h"

class GoalsSystem;
class MultipleRoomLevelSystem;

// Breaks the lock to the next room once the goals of this one are done.
class PieceRoomLockSystem : public GamePlaySystem {
public:
    PieceRoomLockSystem(PiecesManager& piecesManager, const GoalsSystem& goalsSystem,
                        MultipleRoomLevelSystem& multipleRoomLevelSystem)
        : GamePlaySystem(piecesManager), _goalsSystem(goalsSystem), _multipleRoomLevelSystem(multipleRoomLevelSystem) {}

protected:
    void OnUpdate() override;

private:
    const GoalsSystem& _goalsSystem;
    MultipleRoomLevelSystem& _multipleRoomLevelSystem;
};
