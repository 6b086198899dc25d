#include "layers/blockers/bricks/PieceLayerBricks.h"

#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerBricks);
REGISTER_COMPONENT(PieceLayerBricksRenderer);

void PieceLayerBricksRenderer::Init(const Vec3& scale) {
    Owner().SetLocalScale(scale);
    const Vec3 size = MeshFilter()->LocalBounds().Size() * MeshFilter()->Owner().LocalScale() * scale;
    _collider->SetSize({size.x, size.y, _collider->Size().z});  // the picture is flat
    _pieceAffectedByStarRendererHelper.Init(Owner(), Renderer());
    _shineFx->SetActive(false);
}

void PieceLayerBricksRenderer::Shine() {
    constexpr double kSeconds = 2;
    if (!Owner().IsActive()) return;
    _shineFx->SetActive(true);
    CallAfter(*this, kSeconds, [this] { _shineFx->SetActive(false); });
}

void PieceLayerBricksRenderer::Burst() { Instantiate(*_burstFx, Owner().Position(), Owner().Rotation()); }

PieceLayerBricksRenderer& PieceLayerBricks::BricksRenderer() const {
    return static_cast<PieceLayerBricksRenderer&>(*_pieceLayerRenderer);
}

void PieceLayerBricks::OnEnableLayer() {
    PieceLayerBlocker::OnEnableLayer();
    TakeLookAndCollider(*_pieceLayerRenderer, *_collider);
    BricksRenderer().Init(PieceLayerDef()->Scale());
    StackProperty<PiecePropertyKinematic>(*_piecePhysics);
    StackProperty<PiecePropertyPhysicMass>(*_piecePhysics, _brickMass);
    _piecePhysics->SetModifyExplosionForceByMass(true);
    _explosionOrigin = Position() - Vec3(0, 0.5f, 0);
}

void PieceLayerBricks::OnDisableLayer() { _piecePhysics->SetModifyExplosionForceByMass(false); }

bool PieceLayerBricks::TakeDamage(int damage) {
    if (_piecePhysics->RigidBody()->IsKinematic()) {
        KnockLoose();
        return false;
    }
    if (PieceLayerBlocker::TakeDamage(damage)) {
        BricksRenderer().Burst();
        DisableLayer();
        SoundsSystem::Play(SoundIds::GoldenBricksCollect);
    }
    return true;
}

void PieceLayerBricks::KnockLoose() {
    constexpr float kRadius = 5;
    _piecePhysics->SetIsKinematic(false);
    _piecePhysics->RigidBody()->AddExplosionForce(_explosionForce, _explosionOrigin, kRadius,
                                                  _explosionUpwardsModifier);
    BricksRenderer().OnAffectedByStar();
    SoundsSystem::Play(SoundIds::GoldenBricksBreak);
}
