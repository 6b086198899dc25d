#pragma once
#include "engine/base/Math.h"

class Piece;
class PiecesManager;
class RigCameraController;

// One explosion on the board: it shakes the camera, harms what is near and pushes away what is further around.
class ActionExplosionHelper {
public:
    void OnExplosionBase(PiecesManager& piecesManager, RigCameraController& cameraController, const Piece& originPiece,
                         const Vec3& position, float damageActionRadius, float physicActionRadius, float shockWaveForce,
                         float shakeIntensity, float shakeDuration) const;

    // All but the origin, if there is one.
    void SpreadDamage(PiecesManager& piecesManager, const Piece* originPiece, const Vec3& position, float radius) const;
    void CreateExplosion(PiecesManager& piecesManager, const Vec3& position, float radius, float force) const;
};
