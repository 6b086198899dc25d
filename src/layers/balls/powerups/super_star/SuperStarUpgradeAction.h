#pragma once
#include "layers/balls/powerups/super_star/PieceLayerSuperStar.h"
#include "pieces/PieceFinder.h"
#include "pieces/layers/PieceSystemAction.h"
#include "pieces/making/PiecesManager.h"

class CommonAnimator;
class GoalsSystem;

// A super star that bursts, and its balls until the last one has landed.
class SuperStarUpgradeAction : public PieceSystemAction {
public:
    // The reserved targets are those of all balls in the air, also of other super stars.
    SuperStarUpgradeAction(PiecesManager& piecesManager, const GoalsSystem& goalsSystem, Piece& superStarPiece,
                           PieceLayerSuperStar& superStarLayer, PieceList& reservedTargets, const Rect& room);

    void Update() override;
    void Destroy() override;  // those in the air are gone without effect

private:
    struct FlyingBall {
        Ref<Piece> ball;
        Ref<TrailRenderer> trail;
        std::vector<Ref<CommonAnimator>> animators;
    };

    bool ValidPieceCondition(const Piece& piece) const;
    void CreatePieceFromMerge(Piece& superStarPiece, const PieceLayerSuperStar& superStarLayer);
    bool IsReachGoal(const PieceValue& value) const;
    void CreatePiecesForUpgrade(PieceLayerSuperStar& superStarLayer, const Rect& room);
    Piece& CreateFlyingBall(const PieceLayerSuperStar& superStarLayer);
    void DestroySuperStar(Piece& superStarPiece, const PieceLayerSuperStar& superStarLayer);

    void GoToPiece(const Ref<Piece>& target, const Ref<Piece>& ball);
    void ActiveTarget(const Ref<Piece>& target, const Ref<Piece>& ball);
    void DestroyFlyingBall(const Ref<Piece>& ball);
    void Return(FlyingBall& flying);

    PiecesManager& _piecesManager;
    const GoalsSystem& _goalsSystem;
    const PieceValue _value;
    const PieceLayerSuperStar::FlightData _flight;
    PieceList _affectedPieces;
    PieceList& _reservedTargets;
    std::vector<FlyingBall> _flyingBalls;
    float _delay = 0;  // of the next one that sets off
};
