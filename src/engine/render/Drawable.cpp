#include "engine/render/Drawable.h"

namespace {
std::vector<Drawable*>& LiveDrawables() {
    static std::vector<Drawable*> live;
    return live;
}
}  // namespace

const std::vector<Drawable*>& Drawable::All() { return LiveDrawables(); }

void Drawable::OnEnable() {
    auto& live = LiveDrawables();
    const auto older = [](const Drawable* a, const Drawable* b) { return a->_birth < b->_birth; };
    live.insert(std::upper_bound(live.begin(), live.end(), this, older), this);
}

void Drawable::OnDisable() { std::erase(LiveDrawables(), this); }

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
