#pragma once
#include <functional>

#include "engine/animation/Animator.h"
#include "layers/framework/PieceLayerRenderer.h"
#include "level/pieces/PieceLogic.h"

// Shows a ball within what holds it, like ice, and gives it back.
class RendererWithPieceInside {
public:
    using OwnerState = std::function<PieceLogic::States()>;

    RendererWithPieceInside(Drawable& renderer, Animator& animator, SceneObject& contentRoot,
                            PieceLayerRenderer* content, float contentScale, int health, OwnerState getOwnerState,
                            const std::vector<Link<MeshRenderer>>& healthPieces);

    static void SetHealth(const std::vector<Link<MeshRenderer>>& healthPieces, int health);
    void SetContent(PieceLayerRenderer* content, float scale);
    void DeInit();
    void OnInitForUi(SceneObject& transform) { transform.SetLocalPosition(Vec3(0)); }

private:
    bool IsInInterface() const { return _getOwnerState() == PieceLogic::States::UI; }
    void ResetPlacesInside();

    Link<SceneObject> _contentRoot;
    Link<PieceLayerRenderer> _content;
    Link<SceneObject> _contentParent;
    OwnerState _getOwnerState;
};
