#pragma once
#include <functional>

class Piece;
class PieceValue;

// Something on the board that swallows balls of given numbers, one after the other: a piece, or a thing of the level.
class IBallEater {
public:
    virtual int Lives() const = 0;  // numbers that it still wants
    virtual bool IsEnabled() const = 0;
    virtual bool CanEatPiece(const PieceValue& value) const = 0;
    virtual void DestroyBallEater() = 0;  // with a bang; its piece is left to whoever calls
    virtual void OnDamaged() = 0;
    virtual void EatBall(Piece& pieceToEat, std::function<void()> onEaten) = 0;

protected:
    ~IBallEater() = default;
};
