/*
 * Offers three flights: points from a merge into the orb, and a layer from the orb or from a
 * present to a ball. The two that end at a ball share one private method and differ only in where
 * they start.
 */
#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class OrbProjectileToOrbFX;
class OrbProjectileToPieceFX;
class Piece;
class PieceLayerDef;
class RigCameraController;

// Sparks between board and orb: points that fly in, and the power that flies out to a ball. Cleared ones call nobody.
class OrbProjectilesController : public Component {
public:
    using ConvertCall = std::function<void(const Ref<Piece>& piece, const PieceLayerDef& layer)>;

    // valueToAdd doesn't affect the spark; it is handed back to onFinish on arrival.
    void PlayMergeToOrbFeedback(const Vec3& worldPos, const RigCameraController& camera, int valueToAdd, int chainCount,
                                int tierPieceCreated, std::function<void(int)> onFinish);
    // The ball may be gone by the time onFinish runs, so the callback must check it.
    void PlayOrbConvertingPieceFeedback(Piece& piece, const PieceLayerDef& layer, const RigCameraController& camera,
                                        ConvertCall onFinish);
    void PlayPresentBoxConvertingPieceFeedback(const Vec3& originWorldPos, Piece& piece, const PieceLayerDef& layer,
                                               const RigCameraController& camera, ConvertCall onFinish);
    // Also frees the balls that sparks in flight had reserved.
    void ClearParticles();

    static Vec3 GetUiPositionFromWorldPos(const Vec3& worldPos, const RigCameraController& camera);

    FIELDS(_orbProjectileToOrbFXTemplate, _orbProjectileToPieceFXTemplate)

private:
    void PlayElementConvertingPieceFeedback(const Vec3& start, bool spawnsFromOrb, Piece& piece,
                                            const PieceLayerDef& layer, const RigCameraController& camera,
                                            ConvertCall onFinish);

    static constexpr double kFadeTime = 1;  // after the arrival

    Link<OrbProjectileToOrbFX> _orbProjectileToOrbFXTemplate;
    Link<OrbProjectileToPieceFX> _orbProjectileToPieceFXTemplate;
    // Only sparks still in flight; they leave on arrival, before they fade.
    std::vector<Ref<OrbProjectileToOrbFX>> _toOrbParticles;
    std::vector<Ref<OrbProjectileToPieceFX>> _toPieceParticles;
};
