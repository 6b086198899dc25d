#include "layers/blockers/PieceLayerButterfly.h"

#include "presentation/audio/SoundIds.h"

REGISTER_COMPONENT(PieceLayerButterfly);
REGISTER_COMPONENT(PieceLayerButterflyRenderer);

void PieceLayerButterflyRenderer::ShowJar(bool isThere) {
    Renderer()->SetEnabled(isThere);
    jar->SetEnabled(isThere);
}

PieceLayerButterflyRenderer& PieceLayerButterfly::PieceLayerButterflyRenderer() const {
    return static_cast<::PieceLayerButterflyRenderer&>(PartsRenderer());
}

void PieceLayerButterfly::OnEnableLayer() {
    TakeLookAndCollider(*_pieceLayerRenderer, *_collider);
    InitParts();
    PieceLayerButterflyRenderer().ShowJar(true);
}

void PieceLayerButterfly::OnDisableLayer() { PartsRenderer().DeInit(); }

std::string_view PieceLayerButterfly::SoundOfDamage(int) const { return SoundIds::KegExplode; }

void PieceLayerButterfly::OnInitForUi(UIType type) {
    PieceLayerBreakable::OnInitForUi(type);
    PieceLayerButterflyRenderer().ShowJar(false);
}
