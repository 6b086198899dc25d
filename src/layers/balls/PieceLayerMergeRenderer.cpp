/*
 * Puts a ball's look back to a neutral place on Init and DeInit, and shows a tinted puff where the
 * ball touches another. A collision passes through OnCollision, which works out the point, to
 * ShowImpact, a routine that waits for the effect and then places and colours it. After a puff
 * that really showed, the flag both of them share holds back new ones for a second.
 */
#include "layers/balls/PieceLayerMergeRenderer.h"

#include "core/services/ServiceLocator.h"
#include "presentation/effects/ParticleEffects.h"
#include "presentation/effects/ParticlesManager.h"

REGISTER_COMPONENT(PieceLayerMergeRenderer);

void PieceLayerMergeRenderer::Init(bool appliesStarHighlight) {
    // With no locator ready the manager is null, and OnCollision then does nothing.
    _particlesManager = ServiceLocator::IsReady() ? ServiceLocator::GetService<ParticlesManager>() : nullptr;
    _canSpawnBounceFX = true;
    if (appliesStarHighlight) _pieceAffectedByStarRendererHelper.Init(Owner(), Renderer());
    ResetPlace();
}

void PieceLayerMergeRenderer::DeInit() {
    _pieceAffectedByStarRendererHelper.DeInit();
    ResetPlace();
}

void PieceLayerMergeRenderer::ResetPlace() {
    Owner().SetLocalPosition(Vec3(0));
    Owner().SetLocalRotation(kNoRotation);
    Owner().SetLocalScale(Vec3(1));
}

void PieceLayerMergeRenderer::OnCollision(const Vec3& otherPosition, float ownSize) {
    if (!_canSpawnBounceFX || !_particlesManager) return;
    const Vec3 way = otherPosition - Owner().Position();
    const float distance = glm::length(way);
    // The puff sits half of ownSize towards the other ball: with size 2 and the other 3 to the
    // right, it appears 1 to the right. Two equal positions give no direction, so the centre is
    // used and nothing is divided by zero.
    ShowImpact(distance > 0 ? Owner().Position() + way / distance * (ownSize / 2) : Owner().Position());
}

Routine PieceLayerMergeRenderer::ShowImpact(Vec3 position) {
    const Ref<SceneObject> effect =
        co_await _particlesManager->SpawnParticle(ParticlesManager::EParticleType::IMPACT_FROM_FALL, 1);
    if (!effect) co_return;
    effect->SetPosition(position);
    static const ShaderProperty kTint = "_TintColor";
    if (auto* bounce = effect->GetComponentWithin<BallBounceFX>())
        bounce->Setup(Renderer()->Properties().Has(kTint) ? Renderer()->Properties().GetColor(kTint) : Color());
    // An effect that is not active does not use up the pause.
    if (!effect->IsActive()) co_return;
    _canSpawnBounceFX = false;
    co_await Seconds(1);
    _canSpawnBounceFX = true;
}
