#pragma once
#include <limits>

#include "engine/base/Math.h"

class Level;
class Piece;
class PiecesManager;

// Takes away what left the board through some gap, so that it can't be missed for the goals.
class OutOfBoardChecker {
public:
    OutOfBoardChecker(const Level& level, PiecesManager& piecesManager);

    void SetLevel(const Level& level);
    void ChekPieces();  // any number of times; it looks every few seconds

private:
    static constexpr double checkCooldown = 3;  // real seconds
    static constexpr Vec3 Margin{2, 20, 0};

    bool IsOutOfBoard(const Piece& piece) const;
    void NotifyMissingGoals(Piece& piece) const;

    PiecesManager& _piecesManager;
    Vec3 _min{0}, _max{0};
    double _lastCheckTime = std::numeric_limits<double>::lowest();
};
