/*
 * Turns the settings of a portal's pull into calls on the piece's animator, which also gets the
 * callback; both ways need Init first.
 */
#include "pieces/properties/PieceSuckProperty.h"

#include "pieces/looks/PieceRenderAnimatorHandler.h"
#include "pieces/looks/PieceRenderer.h"

void PieceSuckProperty::Suck(const Vec3& targetPosition, std::function<void(Piece&)> callback) {
    // The zero vector is the scale to end with.
    _pieceRenderer->AnimatorHandler().Suck(_timeToSuck, _waitTimeBeforeSpit, _animationCurve, targetPosition, Vec3(0),
                                           std::move(callback));
}

void PieceSuckProperty::Spit(const Vec3& originPosition, const Vec3& originScale, const Vec3& targetPosition,
                             std::function<void(Piece&)> callback) {
    // Uses the time and curve of the way in, but no wait. Note the order: here the scale follows
    // both positions.
    _pieceRenderer->AnimatorHandler().Spit(_timeToSuck, _animationCurve, originPosition, targetPosition, originScale,
                                           std::move(callback));
}
