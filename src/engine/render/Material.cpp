#include "engine/render/Material.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(Material);

std::unique_ptr<Material> Material::Copy() const {
    auto copy = std::make_unique<Material>();
    FieldsOf<Material>().Copy(copy.get(), this, {});
    copy->SetAssetPath(AssetPath());
    return copy;
}

Material::Material() = default;
Material::~Material() = default;
