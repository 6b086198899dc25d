#include "layers/blockers/PieceLayerCage.h"

#include "layers/blockers/PieceLayerCageRenderer.h"
#include "level/pieces/properties/PiecePropertyKinematic.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerCage);

PieceLayerCageRenderer& PieceLayerCage::Renderer() const {
    return static_cast<PieceLayerCageRenderer&>(*_pieceLayerRenderer);
}

void PieceLayerCage::OnEnableLayer() {
    ::PieceLayerRenderer* content = _pieceRenderer->PieceLayerRenderer();
    PieceLayerContainsPieceInside::OnEnableLayer();
    StackProperty<PiecePropertyKinematic>(*_piecePhysics);
    PieceLayerDef()->SetHealth(std::min(PieceLayerDef()->Health(), Renderer().HealthPiecesCount()));
    Renderer().InitWithContent(content, _scaleOfPieceInside, PieceLayerDef()->Health(), *_pieceLogic);
}

void PieceLayerCage::OnDisableLayer() {
    Renderer().DeInitContent();
    PieceLayerContainsPieceInside::OnDisableLayer();
}

bool PieceLayerCage::TakeDamage(int damage) {
    if (!PieceLayerContainsPieceInside::TakeDamage(damage)) return false;
    SoundsSystem::Play(SoundIds::CageTakeDamage(PieceLayerDef()->Health()));
    Renderer().Hit(PieceLayerDef()->Health(), PieceLayerDef()->Size());
    return true;
}

void PieceLayerCage::OnInitForUi(UIType type) {
    PieceLayerContainsPieceInside::OnInitForUi(type);
    Renderer().OnInitForUi();
}
