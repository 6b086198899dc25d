#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"
#include "engine/scene/SceneObject.h"

class Piece;
class PieceRenderer;

// How a portal draws a piece in, or lets it out again.
class PieceSuckProperty {
public:
    void Init(PieceRenderer& pieceRenderer) { _pieceRenderer = pieceRenderer; }

    // It shrinks to nothing on its way, then waits a little.
    void Suck(const Vec3& targetPosition, std::function<void(Piece&)> callback);
    // It grows back to that size on its way out.
    void Spit(const Vec3& originPosition, const Vec3& originScale, const Vec3& targetPosition,
              std::function<void(Piece&)> callback);

    FIELDS(_timeToSuck, _waitTimeBeforeSpit, _animationCurve)

private:
    float _timeToSuck = 0, _waitTimeBeforeSpit = 0.5f;
    AnimationCurve _animationCurve;
    Ref<PieceRenderer> _pieceRenderer;
};
