/*
 * Passes state changes, updates and collisions of one piece to its behaviours. Updates reach
 * inactive behaviours too, while collisions reach only active ones.
 */
#include "pieces/PieceBehaviors.h"

REGISTER_COMPONENT(PieceBehaviors);

void PieceBehaviors::Init(PieceLogic& logic, PieceRenderer& renderer, PiecePhysics& physics) {
    _pieceLogic = &logic;
    _lastFrameState = logic.CurrentState();
    for (const auto& behavior : _behaviors) behavior->Init(logic, renderer, physics);
}

void PieceBehaviors::UpdateBehaviours() {
    // Read once, so a state that a behaviour sets during this loop is reported to all of them on
    // the next call.
    const PieceLogic::States state = _pieceLogic->CurrentState();
    for (const auto& behavior : _behaviors) {
        if (state != _lastFrameState) behavior->PieceStateChanged();
        behavior->UpdateBehavior();
    }
    _lastFrameState = state;
}

void PieceBehaviors::OnCollision(const Contact& contact) {
    for (const auto& behavior : _behaviors)
        if (behavior->IsActive()) behavior->Collision(contact);
}
