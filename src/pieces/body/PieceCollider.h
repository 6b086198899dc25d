#pragma once
#include <unordered_map>

#include "engine/physics/colliders/Collider.h"

class Piece;

// Holds the collider that a piece has now; its layers lend it theirs.
class PieceCollider : public Component {
public:
    using Cache = std::unordered_map<const ::Collider*, Piece*>;  // looked up, never walked

    void Init(Piece& piece) { _piece = &piece; }
    void SetColliderCache(Cache* cache) { _colliderCache = cache; }

    ::Collider* Collider() const { return _collider.Get(); }
    void SetCollider(::Collider* collider);
    void SetMaterial(PhysicsMaterial* material);  // for as long as the piece has this collider
    void EnableCollisions(bool enable) { Owner().SetActive(enable); }
    Bounds BoundingBox() const;
    float BoundingSphereRadius() const;

    FIELDS(_collider)

private:
    void RegisterCollider();
    void UnregisterCollider();

    Link<::Collider> _collider;
    Link<PhysicsMaterial> _ownMaterial;
    bool _hasOtherMaterial = false;
    Piece* _piece = nullptr;
    Cache* _colliderCache = nullptr;
};
