/*
 * Flies a spark to a ball that may itself be moving. Init puts the spark under the given parent,
 * reserves the ball and starts GoToPiece, which asks UpdateTarget each frame where the ball now is
 * on the UI. On arrival the ball is released and onFinish gets it together with the layer; Deinit
 * breaks the flight off without that call.
 */
#include "shooter/orb/OrbProjectileToPieceFX.h"

#include "engine/base/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "pieces/Piece.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/orb/OrbProjectilesController.h"

REGISTER_COMPONENT(OrbProjectileToPieceFX);

void OrbProjectileToPieceFX::Init(bool spawnsFromOrb, Piece& piece, const PieceLayerDef& layer,
                                  const RigCameraController& camera, SceneObject& parent, Call onFinish) {
    const Vec3 scale = Owner().LocalScale();
    Owner().SetParent(&parent);
    // Restores the local scale from before the change of parent.
    Owner().SetLocalScale(scale);
    const Vec3 start = Owner().LocalPosition();
    Owner().SetLocalPosition(spawnsFromOrb ? Vec3(0) : Vec3(start.x, start.y, 0));

    _oldTargetPiece = piece;
    _newPieceTarget = Instantiate(*_targetTemplate, &parent);
    piece.PieceLogic().Reserve(ReservedReason);
    // The flight lasts longer than this call, so it takes its own clone of the layer.
    _flight = GoToPiece(LayerDef(layer.Clone()), camera, std::move(onFinish));
}

// In a bow to the right of the ball.
Routine OrbProjectileToPieceFX::GoToPiece(LayerDef layer, Ref<const RigCameraController> camera, Call onFinish) {
    constexpr float kLeastBow = 120;
    const double startTime = Clock::Now();
    const Vec3 start = Owner().LocalPosition();
    Vec3 end = UpdateTarget(*camera);
    const float bow = Random::Range(kLeastBow, std::abs(end.x - start.x) + kLeastBow);

    // If the ball or the camera goes away, the flight ends early and onFinish is still called, so
    // the receiver has to check the ball.
    while (Clock::Now() - startTime < _timeToReachDestination && IsTargetThere() && camera) {
        end = UpdateTarget(*camera);
        const Vec3 control = end + Vec3(bow, 0, 0);
        const float share = _movementCurve.Evaluate(float(Clock::Now() - startTime) / _timeToReachDestination);
        // A quadratic curve through a control point beside the target. With start x 0, end x 300
        // and a bow of 200, the control x is 500 and the spark is at 325 when share is 0.5.
        Owner().SetLocalPosition(Lerp(Lerp(start, control, share), Lerp(control, end, share), share));
        co_await NextFrame();
    }
    Owner().SetLocalPosition(end);
    _particles->Stop();
    if (_newPieceTarget) _newPieceTarget->Destroy();
    // Released before onFinish, which may destroy the ball.
    ReleaseTarget();
    onFinish(_oldTargetPiece, *layer);
}

bool OrbProjectileToPieceFX::IsTargetThere() const { return _oldTargetPiece && !_oldTargetPiece->IsDisabled(); }

Vec3 OrbProjectileToPieceFX::UpdateTarget(const RigCameraController& camera) {
    const Vec3 place = OrbProjectilesController::GetUiPositionFromWorldPos(_oldTargetPiece->Owner().Position(), camera);
    // The marker shares the spark's parent, so its local position is the target in the spark's own
    // coordinates.
    _newPieceTarget->SetPosition(place);
    const Vec3 local = _newPieceTarget->LocalPosition();
    return {local.x, local.y, 0};
}

void OrbProjectileToPieceFX::ReleaseTarget() {
    if (IsTargetThere()) _oldTargetPiece->PieceLogic().UnReserve(ReservedReason);
}

void OrbProjectileToPieceFX::Deinit() {
    // Stopped first, so that the routine can't go on to call onFinish.
    _flight.Stop();
    ReleaseTarget();
    if (_newPieceTarget) _newPieceTarget->Destroy();
}
