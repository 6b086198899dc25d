#include "layers/blockers/PieceLayerBirdCage.h"

#include "engine/physics/Contact.h"
#include "level/pieces/properties/PiecePropertyCollider.h"
#include "level/pieces/properties/PiecePropertyKinematic.h"
#include "level/pieces/properties/PiecePropertyRenderer.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerBirdCage);
REGISTER_COMPONENT(PieceLayerBirdCageRenderer);

void PieceLayerBirdCageRenderer::Hit(int currentHealth, float size) {
    PieceLayerPartsRenderer::Hit(currentHealth, size);
    if (currentHealth > 0) birdAnimator->SetTrigger(BIRD_IMPACT);
}

void PieceLayerBirdCageRenderer::Startle() {
    if (feather->IsPlaying()) return;
    birdAnimator->SetTrigger(BIRD_IMPACT);
    feather->Owner().SetActive(true);
    feather->Play();
}

void PieceLayerBirdCageRenderer::FreeBird() {
    Renderer()->SetEnabled(false);
    birdAnimator->SetTrigger(BIRD_FREE);
    feather->Stop();
}

void PieceLayerBirdCage::OnEnableLayer() {
    _pieceLayerRenderer = _fullBoxRenderer;
    StackProperty<PiecePropertyRenderer>(*_fullBoxRenderer, *_pieceRenderer);
    StackProperty<PiecePropertyCollider>(*_boxCollider, *_piecePhysics);
    StackProperty<PiecePropertyKinematic>(*_piecePhysics);
    PieceLayerBlocker::OnEnableLayer();
    _fullBoxRenderer->Init(PieceLayerDef()->Health(), [this] { DisableLayer(); });
    PieceLayerDef()->SetHealth(std::min(PieceLayerDef()->Health(), _fullBoxRenderer->HealthPiecesCount()));
}

bool PieceLayerBirdCage::TakeDamage(int damage) {
    if (!PieceLayerBlocker::TakeDamage(damage)) return false;
    const int health = PieceLayerDef()->Health();
    _fullBoxRenderer->Hit(health, PieceLayerDef()->Size());
    SoundsSystem::Play(SoundIds::BoxTakeDamage(health));
    return true;
}

void PieceLayerBirdCage::OnCollision(const Contact& contact) {
    // The cage hangs still, so this is the speed of the ball before it was stopped.
    if (glm::length(contact.relativeVelocity) > _velocityBallForCollision) _fullBoxRenderer->Startle();
}

void PieceLayerBirdCage::OnInitForUi(UIType type) {
    PieceLayerBlocker::OnInitForUi(type);
    _fullBoxRenderer->Init(PieceLayerDef()->Health(), {});
    _fullBoxRenderer->FreeBird();
}
