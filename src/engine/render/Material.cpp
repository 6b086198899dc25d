#include "engine/render/Material.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(Material);

static Vec4 UsualValueOf(ShaderProperty property) {
    static const ShaderProperty kColor("_Color"), kTint("_TintColor"), kTiling("_MainTex_ST"), kScale("_Scale");
    if (property == kColor || property == kTint || property == kScale) return Vec4(1);
    return property == kTiling ? Vec4(1, 1, 0, 0) : Vec4(0);
}

Vec4 Material::ValueOf(ShaderProperty property, const PropertyBlock* own) const {
    const Vec4* value = own ? own->Find(property.Id()) : nullptr;
    if (!value) value = properties.Find(property.Id());
    return value ? *value : UsualValueOf(property);
}

Texture* Material::TextureOf(ShaderProperty property, const PropertyBlock* own) const {
    const PropertyBlock::TextureValue* value = own ? own->FindTexture(property.Id()) : nullptr;
    if (!value) value = properties.FindTexture(property.Id());
    return value ? value->texture.Get() : nullptr;
}

std::unique_ptr<Material> Material::Copy() const {
    auto copy = std::make_unique<Material>();
    FieldsOf<Material>().Copy(copy.get(), this, {});
    copy->SetAssetPath(AssetPath());
    return copy;
}

Material::Material() = default;
Material::~Material() = default;
