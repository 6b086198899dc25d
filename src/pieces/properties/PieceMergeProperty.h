/*
 * Joins the merge settings of a layer with the state it has during play. The settings are only
 * read through getters; the state changes through the move, the request for an increase and
 * Disable, and is seen through MergeState and HasToIncValue.
 */
#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"
#include "pieces/properties/PieceMergeValue.h"

class PieceLogic;
class PiecePhysics;
class PieceRenderer;

// Whether and how a layer takes part in merges.
class PieceMergeProperty {
public:
    // IncValue is accepted in Idle alone, so the other two also work as a lock against it.
    enum class MergeStates { Idle, IncValue, Merging };
    using MovedCallback = std::function<void(PieceLogic&)>;

    bool IsAbleToMerge() const { return _ableToMerge; }
    bool NewPieceInstantCreation() const { return _newPieceInstantCreation; }
    const PieceMergeValue& MergeValue() const { return _mergeValue; }
    float MagnetRadius() const { return _magnetRadius; }
    bool HasToIncValue() const { return _needsToIncreaseValue; }
    MergeStates MergeState() const { return _mergeState; }

    void Init(PieceRenderer& renderer, PieceLogic& logic, PiecePhysics& physics);
    // The size is a margin around the collider's bounding sphere, not the whole radius.
    void SetMagnetSize(float size);
    // The callback may be empty; it runs after the state is back to Idle.
    void MoveToMergePosition(const Vec3& position, const Quat& rotation, float duration, const AnimationCurve& curve,
                             MovedCallback callback);
    void IncValue();  // asks for the next number, without a partner
    void Disable();

    FIELDS(_ableToMerge, _newPieceInstantCreation, _mergeValue)

private:
    void ResetStateAndCallback(PieceLogic& logic, const MovedCallback& callback);

    bool _ableToMerge = false, _newPieceInstantCreation = false;
    PieceMergeValue _mergeValue;

    MergeStates _mergeState = MergeStates::Idle;
    // Borrowed, and null until Init.
    PieceRenderer* _pieceRenderer = nullptr;
    PieceLogic* _pieceLogic = nullptr;
    PiecePhysics* _piecePhysics = nullptr;
    float _magnetRadius = 0;
    bool _needsToIncreaseValue = false;
};
