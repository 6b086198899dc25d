#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "pieces/PieceValue.h"

class BallEaterRenderer;

// Keeps count of what one eater has had and what comes next.
class BallEaterCommonBase {
public:
    using BallsToEat = std::vector<PieceValue>;

    BallEaterCommonBase() = default;
    explicit BallEaterCommonBase(BallEaterRenderer& renderer, int alreadyEaten = 0)
        : _currentIndex(alreadyEaten), _ballEaterRenderer(renderer) {}

    int CurrentIndex() const { return _currentIndex; }
    bool CanEatPiece(const PieceValue& value, bool isActing, const BallsToEat& ballsToEat) const;
    void EatBall(SceneObject& ball, std::function<void()> onEaten);
    void OnBallEaten(const std::string& sound, const BallsToEat& ballsToEat);
    void SetNextBallToEat(const BallsToEat& ballsToEat);
    void DestroyBallEater();

private:
    int _currentIndex = 0;
    Link<BallEaterRenderer> _ballEaterRenderer;
};
