/*
 * Keeps a piece's list of behaviours and finds them by type. Init must come before
 * UpdateBehaviours, which reads the piece's state through a pointer that is null until then.
 */
#pragma once
#include "pieces/PieceBehavior.h"
#include "pieces/PieceLogic.h"

// The behaviours of a piece, told of its changes in their order.
class PieceBehaviors : public Component {
public:
    void Init(PieceLogic& logic, PieceRenderer& renderer, PiecePhysics& physics);
    void UpdateBehaviours();
    void OnCollision(const Contact& contact);

    template <class T>
    T* GetPieceBehavior() const {
        // The cast also matches classes derived from T, and the earliest match in the list wins.
        for (const Link<PieceBehavior>& behavior : _behaviors)
            if (T* found = dynamic_cast<T*>(behavior.Get())) return found;
        return nullptr;
    }
    template <class T>
    bool HasPieceBehavior() const {
        return GetPieceBehavior<T>();
    }

    FIELDS(_behaviors)

private:
    std::vector<Link<PieceBehavior>> _behaviors;
    PieceLogic* _pieceLogic = nullptr;
    PieceLogic::States _lastFrameState = PieceLogic::States::IDLE;
};
