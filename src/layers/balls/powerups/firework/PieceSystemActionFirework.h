#pragma once
#include "layers/balls/powerups/ActionExplosionHelper.h"
#include "layers/balls/powerups/firework/FireworkArriveDef.h"
#include "pieces/layers/PieceSystemAction.h"

class FireWorkTargetSelector;
class FlyingFirework;
class PieceLayerFirework;

// One rocket on its way to a piece; it looks for another one when that one goes. The level can't be lost while it is in
// the air.
class PieceSystemActionFirework : public PieceSystemAction {
public:
    PieceSystemActionFirework(PieceLayerFirework& firework, Piece& fireworkPiece,
                              FireWorkTargetSelector& targetSelector, PiecesManager& piecesManager,
                              const Bounds& boardBounds);

    void Update() override { UpdateFireworkPosition(); }
    void Destroy() override { DestroyFirework(); }  // it has no effect where it is, but its target still feels it

private:
    void FindAndGoToTarget(bool isRetargeting);
    Vec3 GetTargetPosition() const;
    Vec3 GetTargetPhysicsPosition() const;
    void UpdateFireworkPosition();
    void DoArrive();
    void SpreadLikeDynamite(bool hasShockwave);
    void SpreadLikeStar();
    void GenerateSmokeFx() const;
    void DestroyFirework();

    Ref<Piece> _targetPiece;
    bool _hasTarget = false;  // or had one
    PiecesManager& _piecesManager;
    FireworkArriveDef _arriveDef;
    FireWorkTargetSelector& _targetSelector;
    Ref<Piece> _fireworkPiece;
    Ref<FlyingFirework> _flyingFirework;
    ActionExplosionHelper _actionExplosionHelper;

    // --- its way
    float _elapsedTime = 0;
    Vec3 _startPosition{0}, _targetPosition{0};  // it flies to the latter when there is nobody to fly to
    float _randomSign = 1, _randomAmplitude = 0, _randomHeight = 0, _randomSpiralSpeed = 0;
};
