/*
 * Carries out an explosion in three steps: the camera shakes, pieces in the damage radius get the
 * Explosion trigger, and pieces in the physics radius are pushed. The two searches are separate,
 * each with its own radius, and the helper keeps no state between calls.
 */
#include "layers/balls/powerups/ActionExplosionHelper.h"

#include "pieces/making/PiecesManager.h"
#include "presentation/camera/RigCameraController.h"

void ActionExplosionHelper::OnExplosionBase(PiecesManager& piecesManager, RigCameraController& cameraController,
                                            const Piece& originPiece, const Vec3& position, float damageActionRadius,
                                            float physicActionRadius, float shockWaveForce, float shakeIntensity,
                                            float shakeDuration) const {
    cameraController.DoShake(shakeIntensity, shakeDuration);
    SpreadDamage(piecesManager, &originPiece, position, damageActionRadius);
    // Comes after the damage and searches anew, so the push works on the pieces found once the
    // triggers have gone out.
    CreateExplosion(piecesManager, position, physicActionRadius, shockWaveForce);
}

// What is hit may split or take others with it.
void ActionExplosionHelper::SpreadDamage(PiecesManager& piecesManager, const Piece* originPiece, const Vec3& position,
                                         float radius) const {
    // The origin is told apart by its address; with a null origin nobody is left out.
    const PieceList& near = piecesManager.PieceFinder().GetPiecesOverlapSphere(
        position, radius, [originPiece](const Piece& piece) { return &piece != originPiece; });
    for (const Ref<Piece>& piece : near)
        if (piece) piece->ReceiveTrigger(TriggerTypes::Explosion);
}

void ActionExplosionHelper::CreateExplosion(PiecesManager& piecesManager, const Vec3& position, float radius,
                                            float force) const {
    // No filter here, so the origin is pushed as well if the search finds it.
    for (const Ref<Piece>& piece : piecesManager.PieceFinder().GetPiecesOverlapSphere(position, radius))
        piece->Explode(force, position, radius);
}
