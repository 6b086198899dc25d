/*
 * Runs a box that answers merges, activations and explosions with a hit animation and nothing
 * else. Enabling shows the whole or the half variant, then sets its size and makes it kinematic.
 */
#include "layers/blockers/PieceLayerBoxMetal.h"

#include "pieces/properties/PiecePropertyKinds.h"

REGISTER_COMPONENT(PieceLayerBoxMetal);
REGISTER_COMPONENT(PieceLayerBoxMetalRenderer);

void PieceLayerBoxMetalRenderer::Hit() {
    // The animator is switched on before the trigger is set, so it may rest until the first hit.
    _animator->SetEnabled(true);
    _animator->SetTrigger(HIT_ANIM_TRIGGER);
}

void PieceLayerBoxMetal::RegisterTriggers() {
    for (const TriggerTypes type : {TriggerTypes::MergeNearby, TriggerTypes::Active, TriggerTypes::Explosion})
        RegisterTrigger(type, [this](PieceLayerTrigger::Arguments) {
            // The renderer is looked up at each hit, so the animation plays on whichever variant
            // was enabled.
            static_cast<PieceLayerBoxMetalRenderer&>(*_pieceLayerRenderer).Hit();
        });
}

void PieceLayerBoxMetal::OnEnableLayer() {
    const bool half = PieceLayerDef()->Half();
    // The renderers are switched through their parent object, the colliders through their own.
    _fullBoxRenderer->Owner().Parent()->SetActive(!half);
    _boxCollider->Owner().SetActive(!half);
    if (_halfBoxRenderer) _halfBoxRenderer->Owner().Parent()->SetActive(half);
    if (_halfBoxCollider) _halfBoxCollider->Owner().SetActive(half);

    // A half box needs both half links, though the checks above let a whole one go without.
    TakeLookAndCollider(half ? *_halfBoxRenderer : *_fullBoxRenderer, half ? *_halfBoxCollider : *_boxCollider);
    StackProperty<PiecePropertyScale>(PieceLayerDef()->Size(), *_pieceTransform);
    StackProperty<PiecePropertyKinematic>(*_piecePhysics);
}
