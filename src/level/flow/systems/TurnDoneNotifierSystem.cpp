#include "level/flow/systems/TurnDoneNotifierSystem.h"

#include "level/board/Level.h"
#include "level/board/ObjectManager.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/making/PiecesManager.h"

REGISTER_GAMEPLAY_SYSTEM(TurnDoneNotifierSystem, 20, systems, level.PiecesManager(), level.ObjectManager(), &level);

TurnDoneNotifierSystem::TurnDoneNotifierSystem(const GameplaySystems& gameplaySystems, PiecesManager& piecesManager,
                                               ObjectManager& objectManager, const LevelsBasedGameplay* level)
    : GamePlaySystem(piecesManager),
      _gameplaySystems(gameplaySystems.GetAllObjectsWithComponent<ITurnBased>()),
      _level(level) {
    for (ITurnBased* member : objectManager.GetAllObjectsWithComponent<ITurnBased>())
        _objectMembers.push_back({dynamic_cast<Component*>(member), member});
}

bool TurnDoneNotifierSystem::IsInPlay(const Component& member) const {
    constexpr float kHalfTheWayToTheNext = 12.5f;
    const Level* level = _level ? _level->CurrentLevel() : nullptr;
    if (!level) return true;
    const float room = level->GetBoardBoundsBottomPart(0).center.y;
    return std::abs(member.Owner().Position().y - room) < kHalfTheWayToTheNext;
}

void TurnDoneNotifierSystem::OnTurnDone() {
    for (const ObjectMember& member : _objectMembers)
        if (member.component && IsInPlay(*member.component)) member.turnBased->OnTurnDone();
    for (ITurnBased* system : _gameplaySystems) system->OnTurnDone();

    const std::vector<Piece*>& pieces = _piecesManager.GameplayPieces();
    for (const Ref<Piece>& piece : PieceList(pieces.begin(), pieces.end()))  // an answer may add and remove some
        if (piece) piece->ReceiveTrigger(TriggerTypes::TurnBased);
}
