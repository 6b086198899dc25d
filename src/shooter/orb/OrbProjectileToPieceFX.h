#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"
#include "engine/tasks/Routine.h"
#include "pieces/layers/definitions/PieceLayerDef.h"

class ParticleSystem;
class Piece;
class RigCameraController;

// The power of a full orb, or of a present, on its way to the ball that it changes. It follows the ball and holds it
// until it is there.
class OrbProjectileToPieceFX : public Component {
public:
    static constexpr const char* ReservedReason = "Orb.T";
    using Call = std::function<void(const Ref<Piece>& piece, const PieceLayerDef& layer)>;

    void Init(bool spawnsFromOrb, Piece& piece, const PieceLayerDef& layer, const RigCameraController& camera,
              SceneObject& parent, Call onFinish);
    void Deinit();

    FIELDS(_timeToReachDestination, _movementCurve, _targetTemplate, _particles)

private:
    Routine GoToPiece(LayerDef layer, Ref<const RigCameraController> camera, Call onFinish);
    bool IsTargetThere() const;
    Vec3 UpdateTarget(const RigCameraController& camera);  // answers where it is within the parent
    void ReleaseTarget();

    float _timeToReachDestination = 0.7f;
    AnimationCurve _movementCurve = Ease::InOutQuad;
    Link<SceneObject> _targetTemplate;
    Link<ParticleSystem> _particles;
    Ref<SceneObject> _newPieceTarget;
    Ref<Piece> _oldTargetPiece;
    Routine _flight;
};
