#pragma once
#include "level/flow/systems/GamePlaySystem.h"
#include "level/flow/systems/ITurnBased.h"

class Component;
class GameplaySystems;
class ObjectManager;

// Tells everything on the board that acts once a turn that the turn is over. It knows what stands there when it is
// made.
class TurnDoneNotifierSystem : public GamePlaySystem {
public:
    TurnDoneNotifierSystem(const GameplaySystems& gameplaySystems, PiecesManager& piecesManager,
                           ObjectManager& objectManager);

    void OnTurnDone() override;

private:
    struct ObjectMember {
        Ref<Component> component;
        ITurnBased* turnBased;  // the same
    };
    std::vector<ObjectMember> _objectMembers;
    std::vector<ITurnBased*> _gameplaySystems;
};
