/*
 * Swaps the collider a piece uses and keeps the shared lookup from collider to piece in step with
 * it. Init and SetColliderCache must come before SetCollider, or the collider is not entered in
 * the lookup.
 */
#include "pieces/body/PieceCollider.h"

#include "pieces/Piece.h"

REGISTER_COMPONENT(PieceCollider);

void PieceCollider::SetCollider(::Collider* collider) {
    if (_collider) {
        // The old collider must leave the lookup and get its material back while _collider still
        // points to it.
        UnregisterCollider();
        if (std::exchange(_hasOtherMaterial, false)) _collider->SetMaterial(_ownMaterial.Get());
        _collider->Owner().SetActive(false);
    }
    _collider = collider;
    if (!collider) return;
    RegisterCollider();
    collider->Owner().SetActive(true);
    collider->SetEnabled(true);
}

void PieceCollider::SetMaterial(PhysicsMaterial* material) {
    if (!_collider) return;
    // Only the first change remembers the material, so a second one can't pass off a borrowed
    // material as the collider's own.
    if (!std::exchange(_hasOtherMaterial, true)) _ownMaterial = _collider->Material();
    _collider->SetMaterial(material);
}

Bounds PieceCollider::BoundingBox() const { return _collider ? _collider->WorldBounds() : Bounds{Owner().Position()}; }

float PieceCollider::BoundingSphereRadius() const {
    // Only the x scale counts, and its absolute value keeps the radius positive when mirrored.
    return _collider ? _collider->Radius() * std::abs(Owner().WorldScale().x) : 0;
}

// Those shown in the interface can't be found on the board.
void PieceCollider::RegisterCollider() {
    if (_colliderCache && _piece && _piece->PieceDefinition().Id() >= 0) (*_colliderCache)[_collider.Get()] = _piece;
}

void PieceCollider::UnregisterCollider() {
    if (_colliderCache) _colliderCache->erase(_collider.Get());
}
