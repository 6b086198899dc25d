#pragma once
#include <optional>

#include "pieces/layers/looks/PieceLayerBrokenRenderer.h"
#include "pieces/layers/looks/RendererWithPieceInside.h"

// A block of ice; the healthier it is, the thicker.
class PieceLayerIceRenderer : public PieceLayerRenderer {
public:
    static constexpr const char* HIT_ANIM_TRIGGERS[] = {"die", "hit_1", "hit_2"};

    int HealthPiecesCount() const { return int(_healthPieces.size()); }
    void SetHealth(int health) { RendererWithPieceInside::SetHealth(_healthPieces, health); }
    void InitWithContent(PieceLayerRenderer* content, float contentScale, int health, const PieceLogic& owner);
    void DeInitContent();
    void Hit(int currentHealth, float size);

    FIELDS_OF(PieceLayerRenderer, _contentRoot, _healthPieces, _brokenRendererTemplate, _animator)

private:
    Link<SceneObject> _contentRoot;
    std::vector<Link<MeshRenderer>> _healthPieces;
    Link<PieceLayerBrokenRenderer> _brokenRendererTemplate;
    Link<Animator> _animator;
    std::optional<RendererWithPieceInside> _commonRenderer;
};
