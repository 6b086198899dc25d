#pragma once
#include <optional>

#include "layers/framework/looks/PieceLayerPartsRenderer.h"
#include "layers/framework/looks/RendererWithPieceInside.h"

class PieceLayerCageRenderer : public PieceLayerPartsRenderer {
public:
    static constexpr const char* HIT_ANIM_TRIGGERS[] = {"die", "hit_1", "hit_2"};

    void SetHealth(int health) { RendererWithPieceInside::SetHealth(_healthPiecesMeshRenderers, health); }
    void InitWithContent(PieceLayerRenderer* content, float contentScale, int health,
                         RendererWithPieceInside::OwnerState getOwnerState);
    void DeInitContent();
    void Hit(int currentHealth, float size) override;
    void OnInitForUi();

    FIELDS_OF(PieceLayerPartsRenderer, _contentRoot, _woodFx)

private:
    Link<SceneObject> _contentRoot;
    Link<ParticleSystem> _woodFx;
    std::optional<RendererWithPieceInside> _commonRenderer;
    std::vector<Link<MeshRenderer>> _healthPiecesMeshRenderers;
};
