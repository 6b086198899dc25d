/*
 * Moves a ball's look under the content root of its holder and scales that root to fit, then
 * undoes both when the holder is done. The constructor resets the holder's animator, shows its
 * health and takes the content in; DeInit returns the content to its former parent. In the
 * interface state the content stays where it is.
 */
#include "pieces/layers/looks/RendererWithPieceInside.h"

namespace {
void ResetPlace(SceneObject& object) {
    object.SetLocalPosition(Vec3(0));
    object.SetLocalRotation(kNoRotation);
    object.SetLocalScale(Vec3(1));
}
}  // namespace

RendererWithPieceInside::RendererWithPieceInside(Drawable& renderer, Animator& animator, SceneObject& contentRoot,
                                                 PieceLayerRenderer* content, float contentScale, int health,
                                                 const PieceLogic& owner,
                                                 const std::vector<Link<MeshRenderer>>& healthPieces)
    : _contentRoot(contentRoot), _owner(owner) {
    renderer.SetEnabled(true);
    animator.SetEnabled(true);
    animator.SetTrigger("Reset");
    SetHealth(healthPieces, health);
    SetContent(content, contentScale);
}

void RendererWithPieceInside::SetHealth(const std::vector<Link<MeshRenderer>>& healthPieces, int health) {
    // One piece fewer than the health is shown: with health 3 the pieces 0 and 1 are on, and with
    // health 1 none is.
    for (int i = 0; i < int(healthPieces.size()); ++i) healthPieces[i]->SetEnabled(i < health - 1);
}

void RendererWithPieceInside::SetContent(PieceLayerRenderer* content, float scale) {
    if (!content || IsInInterface()) return;
    _content = content;
    // Read the parent before changing it, or DeInit would hand the content back to the content
    // root.
    _contentParent = content->Owner().Parent();
    content->Owner().SetParent(_contentRoot.Get());
    _contentRoot->SetLocalScale(Vec3(scale));
    // The content's own local scale becomes 1, so its size inside comes from the root alone: with
    // a scale of 0.8 it shows at 0.8 of the root's parent.
    ResetPlacesInside();
}

void RendererWithPieceInside::DeInit() {
    if (!_content || IsInInterface()) return;
    _contentRoot->SetLocalScale(Vec3(1));
    _content->Owner().SetParent(_contentParent.Get());
    // Local values are relative to the parent, so the place is reset only after the content is
    // back under its old one.
    ResetPlace(_content->Owner());
    ResetPlacesInside();
}

void RendererWithPieceInside::ResetPlacesInside() {
    for (SceneObject* child : _contentRoot->Children()) ResetPlace(*child);
}
