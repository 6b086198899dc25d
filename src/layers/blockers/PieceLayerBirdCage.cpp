/*
 * Runs a breakable cage with a bird inside that reacts to damage and to hard knocks. Damage goes
 * through Hit, while a collision only startles the bird and costs no health here.
 */
#include "layers/blockers/PieceLayerBirdCage.h"

#include "engine/physics/Contact.h"
#include "presentation/audio/SoundIds.h"

REGISTER_COMPONENT(PieceLayerBirdCage);
REGISTER_COMPONENT(PieceLayerBirdCageRenderer);

void PieceLayerBirdCageRenderer::Hit(int currentHealth, float size) {
    PieceLayerPartsRenderer::Hit(currentHealth, size);
    // The last hit, at health 0, sends no impact trigger.
    if (currentHealth > 0) birdAnimator->SetTrigger(BIRD_IMPACT);
}

void PieceLayerBirdCageRenderer::Startle() {
    // The playing feathers serve as a lock: further knocks are ignored until they have finished.
    if (feather->IsPlaying()) return;
    birdAnimator->SetTrigger(BIRD_IMPACT);
    feather->Owner().SetActive(true);
    feather->Play();
}

void PieceLayerBirdCageRenderer::FreeBird() {
    // Hides only the cage's own renderer, so the bird stays visible.
    Renderer()->SetEnabled(false);
    birdAnimator->SetTrigger(BIRD_FREE);
    feather->Stop();
}

void PieceLayerBirdCage::OnEnableLayer() {
    TakeLookAndCollider(*_fullBoxRenderer, *_boxCollider);
    StackProperty<PiecePropertyKinematic>(*_piecePhysics);
    InitParts();
}

std::string_view PieceLayerBirdCage::SoundOfDamage(int healthLeft) const { return SoundIds::BoxTakeDamage(healthLeft); }

// At the default limit of 5, a speed of exactly 5 does not startle the bird yet.
void PieceLayerBirdCage::OnCollision(const Contact& contact) {
    // The cage hangs still, so this is the speed of the ball before it was stopped.
    if (glm::length(contact.relativeVelocity) > _velocityBallForCollision) _fullBoxRenderer->Startle();
}

void PieceLayerBirdCage::OnInitForUi(UIType type) {
    PieceLayerBreakable::OnInitForUi(type);
    // In the UI the bird is shown already out of its cage.
    _fullBoxRenderer->FreeBird();
}
