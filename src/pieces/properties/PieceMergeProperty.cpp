/*
 * Keeps the merge state and magnet reach of a layer, and leaves the visible movement to the
 * piece's animator. Init must come first, since the other work goes through the pointers it
 * stores. A move holds the state at Merging until its animation ends; a value increase is only
 * flagged here, and Disable clears the flag and the state.
 */
#include "pieces/properties/PieceMergeProperty.h"

#include "core/services/ServiceLocator.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/merge/MergePieceData.h"
#include "pieces/PieceLogic.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/looks/PieceRenderAnimatorHandler.h"
#include "pieces/looks/PieceRenderer.h"

void PieceMergeProperty::Init(PieceRenderer& renderer, PieceLogic& logic, PiecePhysics& physics) {
    _pieceRenderer = &renderer;
    _pieceLogic = &logic;
    _piecePhysics = &physics;
    // Comes after the pointers are stored, because SetMagnetSize reads _piecePhysics. A layer that
    // can't merge keeps its radius as it was.
    if (_ableToMerge) SetMagnetSize(ServiceLocator::GetService<GameSettings>()->GameData().MergeData().magnetSize);
}

void PieceMergeProperty::SetMagnetSize(float size) {
    // A bounding radius of 0.5 and a size of 0.2 give 0.7. The sum is taken now, so a collider
    // changed later needs another call.
    _magnetRadius = _piecePhysics->PieceCollider()->BoundingSphereRadius() + size;
}

void PieceMergeProperty::MoveToMergePosition(const Vec3& position, const Quat& rotation, float duration,
                                             const AnimationCurve& curve, MovedCallback callback) {
    _mergeState = MergeStates::Merging;
    _pieceRenderer->AnimatorHandler().MoveAndRotate(
        position, rotation, duration, curve,
        [this, logic = Ref<PieceLogic>(_pieceLogic), callback = std::move(callback)] {
            if (logic) ResetStateAndCallback(*logic, callback);
        });
}

// By now the layer may belong to another piece.
void PieceMergeProperty::ResetStateAndCallback(PieceLogic& logic, const MovedCallback& callback) {
    // Idle comes before the callback, so that the callback can already ask for the next change.
    if (_pieceLogic == &logic) _mergeState = MergeStates::Idle;
    if (callback) callback(logic);
}

void PieceMergeProperty::IncValue() {
    // A request made while another is pending or a move runs is dropped, not queued.
    if (!_pieceLogic->CanAct() || _mergeState != MergeStates::Idle) return;
    _mergeState = MergeStates::IncValue;
    _needsToIncreaseValue = true;
    _pieceLogic->Reserve("INC_VALUE");
}

void PieceMergeProperty::Disable() {
    _mergeState = MergeStates::Idle;
    _needsToIncreaseValue = false;
}
