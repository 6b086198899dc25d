#pragma once
#include <optional>

#include "pieces/layers/looks/PieceLayerPartsRenderer.h"
#include "pieces/layers/looks/RendererWithPieceInside.h"

// Planks around a ball. Each hit tears one off, the last one all.
class PieceLayerCageRenderer : public PieceLayerPartsRenderer {
public:
    static constexpr const char* HIT_ANIM_TRIGGERS[] = {"die", "hit_1", "hit_2"};

    void InitWithContent(PieceLayerRenderer* content, float contentScale, int health, const PieceLogic& owner);
    void DeInitContent();
    void Hit(int currentHealth, float size) override;

    FIELDS_OF(PieceLayerPartsRenderer, _contentRoot, _woodFx)

private:
    Link<SceneObject> _contentRoot;
    Link<ParticleSystem> _woodFx;
    std::optional<RendererWithPieceInside> _commonRenderer;
};
