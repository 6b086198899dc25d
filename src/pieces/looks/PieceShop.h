#pragma once
#include "engine/render/drawables/MeshRenderer.h"

// The look of a ball as it is offered in a shop.
class PieceShopData {
public:
    Material* PieceShopMaterial() const { return _material.Get(); }
    FIELDS(_material)

private:
    Link<Material> _material;
};

// A ball that is only looked at.
class PieceShop : public Component {
public:
    void SetMaterial(Material* material) { _meshRenderer->SetSharedMaterial(material); }
    void SetMesh(Mesh* mesh) { _mesh->SetMesh(mesh); }

    FIELDS(_mesh, _meshRenderer)

private:
    Link<MeshRenderer> _mesh, _meshRenderer;
};
