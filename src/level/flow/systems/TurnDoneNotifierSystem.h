#pragma once
#include "level/flow/systems/GamePlaySystem.h"
#include "level/flow/systems/ITurnBased.h"

class Component;
class GameplaySystems;
class LevelsBasedGameplay;
class ObjectManager;

// Tells everything on the board that acts once a turn that the turn is over. It knows what stands there when it is
// made; what the level placed in a later room waits until that is played.
class TurnDoneNotifierSystem : public GamePlaySystem {
public:
    TurnDoneNotifierSystem(const GameplaySystems& gameplaySystems, PiecesManager& piecesManager,
                           ObjectManager& objectManager, const LevelsBasedGameplay* level = nullptr);

    void OnTurnDone() override;

private:
    bool IsInPlay(const Component& member) const;

    struct ObjectMember {
        Ref<Component> component;
        ITurnBased* turnBased;  // the same
    };
    std::vector<ObjectMember> _objectMembers;
    std::vector<ITurnBased*> _gameplaySystems;
    const LevelsBasedGameplay* _level;  // none for a board alone
};
