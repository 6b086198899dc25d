#include "engine/render/Drawable.h"

#include "engine/scene/LiveList.h"

namespace {
LiveList<Drawable>& LiveDrawables() {
    static LiveList<Drawable> live;
    return live;
}
}  // namespace

const std::vector<Drawable*>& Drawable::All() { return LiveDrawables().All(); }

void Drawable::OnEnable() { LiveDrawables().Add(*this); }
void Drawable::OnDisable() { LiveDrawables().Remove(*this); }

void Drawable::SetSharedMaterial(Material* material) {
    _material = material;
    _ownMaterial.reset();
}

Material& Drawable::OwnMaterial() {
    if (_ownMaterial) return *_ownMaterial;
    _ownMaterial = _material ? _material->Copy() : std::make_unique<Material>();
    _material = _ownMaterial.get();
    return *_ownMaterial;
}
