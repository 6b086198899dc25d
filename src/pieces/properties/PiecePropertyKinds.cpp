/*
 * Lends a layer's collider and renderer to a piece by hanging their scene objects under the
 * piece's holders, and hangs them back when the loan ends. The way back is a remembered parent:
 * the renderer's is taken in the constructor, the collider's when it is applied.
 */
#include "pieces/properties/PiecePropertyKinds.h"

#include "pieces/body/PieceCollider.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

PiecePropertyCollider::PiecePropertyCollider(Collider& collider, PiecePhysics& piecePhysics)
    : _collider(collider), _piecePhysics(&piecePhysics) {
    const SceneObject& object = collider.Owner();
    const auto warn = [&](std::string_view change) {
        Log::Warning(fmt::format("Collider of {} will be {}, if you see something wrong, fix with parenting",
                                 object.Parent() ? object.Parent()->Name() : object.Name(), change));
    };
    // Leaves room for rounding: an offset of 0.00005 stays silent, one of 0.001 warns.
    constexpr float kHair = 1e-4f;
    if (glm::compMax(glm::abs(object.LocalPosition())) > kHair) warn("reposition to (0,0,0)");
    if (glm::compMax(glm::abs(object.LocalScale() - Vec3(1))) > kHair) warn("scaled to (1,1,1)");
    // A quaternion and its negative are the same rotation, hence the abs. The dot is the cosine of
    // half the angle, so the warning begins at about 1.6 degrees.
    if (std::abs(glm::dot(object.LocalRotation(), kNoRotation)) < 1 - kHair) warn("rotated to (0,0,0)");
}

void PiecePropertyCollider::OnApplyProperty() {
    PieceCollider& holder = *_piecePhysics->PieceCollider();
    SceneObject& object = _collider->Owner();
    if (object.Parent() != &holder.Owner()) _colliderParent = object.Parent();  // when put in force again it is there
    object.SetParent(&holder.Owner(), Keep::Local);
    holder.SetCollider(_collider.Get());
}

void PiecePropertyCollider::OnUnapplyProperty() {
    _piecePhysics->PieceCollider()->SetCollider(nullptr);
    // The collider may be gone before the loan ends; then there is nothing to hang back.
    if (_collider) _collider->Owner().SetParent(_colliderParent.Get(), Keep::Local);
}

PiecePropertyRenderer::PiecePropertyRenderer(PieceLayerRenderer& pieceLayerRenderer, PieceRenderer& pieceRenderer)
    : _pieceLayerRenderer(&pieceLayerRenderer),
      _pieceRenderer(&pieceRenderer),
      _rendererOriginalParent(pieceLayerRenderer.Owner().Parent()) {}

void PiecePropertyRenderer::OnApplyProperty() {
    _pieceRenderer->SetMeshRenderer(_pieceLayerRenderer);
    _pieceLayerRenderer->Owner().SetParent(&_pieceRenderer->Owner());
    _pieceLayerRenderer->SetActive(true);
}

void PiecePropertyRenderer::OnUnapplyProperty() {
    _pieceRenderer->SetMeshRenderer(nullptr);
    _pieceLayerRenderer->DeactivateHighlight();  // another piece may have it next
    SceneObject& object = _pieceLayerRenderer->Owner();
    object.SetParent(_rendererOriginalParent.Get());
    // After the change of parent, as local values count from the new one; the pose it had on the
    // piece is dropped.
    object.SetLocalPosition(Vec3(0));
    object.SetLocalRotation(kNoRotation);
    object.SetLocalScale(Vec3(1));
    _pieceLayerRenderer->SetActive(false);
}
