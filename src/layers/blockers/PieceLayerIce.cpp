#include "layers/blockers/PieceLayerIce.h"

#include "layers/blockers/PieceLayerIceRenderer.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerIce);

PieceLayerIceRenderer& PieceLayerIce::Renderer() const {
    return static_cast<PieceLayerIceRenderer&>(*_pieceLayerRenderer);
}

void PieceLayerIce::OnEnableLayer() {
    ::PieceLayerRenderer* content = _pieceRenderer->PieceLayerRenderer();
    PieceLayerContainsPieceInside::OnEnableLayer();
    if (Renderer().HealthPiecesCount() > 0)
        PieceLayerDef()->SetHealth(std::min(PieceLayerDef()->Health(), Renderer().HealthPiecesCount()));
    Renderer().Init(content, _scaleOfPieceInside, PieceLayerDef()->Health(), *_pieceLogic);
}

void PieceLayerIce::OnDisableLayer() {
    Renderer().DeInit();
    PieceLayerContainsPieceInside::OnDisableLayer();
}

bool PieceLayerIce::TakeDamage(int damage) {
    if (!PieceLayerContainsPieceInside::TakeDamage(damage)) return false;
    SoundsSystem::Play(SoundIds::IceTakeDamage(PieceLayerDef()->Health()));
    Renderer().Hit(PieceLayerDef()->Health(), PieceLayerDef()->Size());
    return true;
}

void PieceLayerIce::OnInitForUi(UIType type) {
    PieceLayerContainsPieceInside::OnInitForUi(type);
    Renderer().OnInitForUi();
}
