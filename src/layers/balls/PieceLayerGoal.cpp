/*
 * Handles a ball that is collected: a merge, an activation or the magic wand plays the sound and
 * takes the layer off, while the star triggers only switch its glow. Enabling the layer takes over
 * look and collider, starts the renderer and then paints the fruit colours if that skin is on.
 */
#include "layers/balls/PieceLayerGoal.h"

#include "layers/balls/FruitSkin.h"
#include "pieces/PieceLogic.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/properties/PiecePropertyKinds.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerGoal);
REGISTER_COMPONENT(PieceLayerGoalRenderer);

PieceLayerGoalRenderer& PieceLayerGoal::Renderer() const {
    // The cast isn't checked, so the layer has to be set up with a PieceLayerGoalRenderer.
    return static_cast<PieceLayerGoalRenderer&>(*_pieceLayerRenderer);
}

void PieceLayerGoal::RegisterTriggers() {
    for (const TriggerTypes type : {TriggerTypes::Merge, TriggerTypes::Active, TriggerTypes::BoosterMagicWand})
        RegisterTrigger(type, [this](PieceLayerTrigger::Arguments) {
            CollectedLayer();
            DisableLayer();
        });
    RegisterTrigger(TriggerTypes::AffectedByStar,
                    [this](PieceLayerTrigger::Arguments) { Renderer().OnAffectedByStar(); });
    RegisterTrigger(TriggerTypes::UnaffectedByStar,
                    [this](PieceLayerTrigger::Arguments) { Renderer().OnUnAffectedByStar(); });
}

void PieceLayerGoal::OnEnableLayer() {
    TakeLookAndCollider(Renderer(), *_collider);
    Renderer().Init();
    ApplyFruitsReSkin();
}

// Ends the glow and destroys its animators, which the next enabling makes anew when needed.
void PieceLayerGoal::OnDisableLayer() { Renderer().DeInit(); }

void PieceLayerGoal::OnInitForUi(UIType) { _pieceRenderer->RemovePieceNumber(); }

void PieceLayerGoal::CollectedLayer() { SoundsSystem::Play(SoundIds::CupCollected); }

void PieceLayerGoal::ApplyFruitsReSkin() {
    if (FruitSkin::IsOn())
        FruitSkin::Paint(Renderer(), _pieceLogic->PieceTier(), _fruitsTintColors, _fruitsSpecularColors,
                         _fruitsEmissionColors);
}
