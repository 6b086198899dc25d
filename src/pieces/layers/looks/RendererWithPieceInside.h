/*
 * Keeps the links needed to lend a look to a holder and to return it. Construction does the
 * lending, but destruction does not undo it, so DeInit has to be called at the end.
 */
#pragma once
#include "engine/animation/Animator.h"
#include "pieces/PieceLogic.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

// Shows a ball within what holds it, like ice, and gives it back.
class RendererWithPieceInside {
public:
    RendererWithPieceInside(Drawable& renderer, Animator& animator, SceneObject& contentRoot,
                            PieceLayerRenderer* content, float contentScale, int health, const PieceLogic& owner,
                            const std::vector<Link<MeshRenderer>>& healthPieces);

    static void SetHealth(const std::vector<Link<MeshRenderer>>& healthPieces, int health);
    void DeInit();

private:
    void SetContent(PieceLayerRenderer* content, float scale);
    bool IsInInterface() const { return _owner.CurrentState() == PieceLogic::States::UI; }
    void ResetPlacesInside();

    Link<SceneObject> _contentRoot;
    Link<PieceLayerRenderer> _content;
    // Where the content hung before it was taken in; set only when content was really moved.
    Link<SceneObject> _contentParent;
    // Held by reference and asked for its state at both ends, so the piece must outlive this
    // object.
    const PieceLogic& _owner;
};
