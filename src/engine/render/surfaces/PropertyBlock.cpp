/*
 * Gives the names of shader inputs small numbers and keeps values under them. One list for the
 * whole program turns a name into its place there, and blocks compare only these numbers. A block
 * has two lists, one of numbers and one of textures, which are searched from the front and hold at
 * most one entry for an id. The codec reads a block from JSON through the same setters that other
 * code uses.
 */
#include "engine/render/surfaces/PropertyBlock.h"

#include "engine/assets/Assets.h"
#include "engine/render/Texture.h"

namespace {
// A place in this list is an id, so names may only be added at the end. Inside a function the list
// is made at its first use, early enough even for a ShaderProperty in static data.
std::vector<std::string>& PropertyNames() {
    static std::vector<std::string> names;
    return names;
}
}  // namespace

ShaderProperty::ShaderProperty(std::string_view name) {
    auto& names = PropertyNames();
    const auto found = std::find(names.begin(), names.end(), name);
    // For a new name this is the length of the list, just the place it takes next. It is worked
    // out before emplace_back, which may move the list and spoil the iterator.
    _id = int(found - names.begin());
    if (found == names.end()) names.emplace_back(name);
}

// The reference is good until a new name makes the list grow.
const std::string& ShaderProperty::Name() const { return PropertyNames()[_id]; }

// Replaces the kind too, as that decides how Write spells the value. A texture under the same name
// isn't touched.
void PropertyBlock::Set(ShaderProperty property, const Vec4& value, Kind kind) {
    for (Value& old : _values)
        if (old.id == property.Id()) {
            old.value = value;
            old.kind = kind;
            return;
        }
    _values.push_back({property.Id(), kind, value});
}

// Removing first keeps one entry for an id, and makes null the way to take a texture out.
void PropertyBlock::SetTexture(ShaderProperty property, Texture* texture) {
    std::erase_if(_textures, [&](const TextureValue& old) { return old.id == property.Id(); });
    if (texture) _textures.push_back({property.Id(), texture});
}

// Points into the list, so it is good only until the block changes.
const Vec4* PropertyBlock::Find(int id) const {
    for (const Value& value : _values)
        if (value.id == id) return &value.value;
    return nullptr;
}

const PropertyBlock::TextureValue* PropertyBlock::FindTexture(int id) const {
    for (const TextureValue& value : _textures)
        if (value.id == id) return &value;
    return nullptr;
}

// Works for whatever kind was stored: a float of 2 reads as (2, 0, 0, 0).
Vec4 PropertyBlock::GetVector(ShaderProperty property) const {
    const Vec4* value = Find(property.Id());
    return value ? *value : Vec4(0);
}

Color PropertyBlock::GetColor(ShaderProperty property) const {
    const Vec4 c = GetVector(property);
    return {c.x, c.y, c.z, c.w};
}

Texture* PropertyBlock::GetTexture(ShaderProperty property) const {
    const TextureValue* value = FindTexture(property.Id());
    return value ? value->texture.Get() : nullptr;
}

void PropertyBlock::Clear() {
    _values.clear();
    _textures.clear();
}

// Adds to what the block already holds. A value that fits none of the forms ends the reading, and
// the ones before it stay set.
bool Codec<PropertyBlock>::Read(PropertyBlock& block, const json::value& from, const ReadStyle& style) {
    if (!from.is_object()) return false;
    for (const auto& [name, value] : from.get_object()) {
        const ShaderProperty property{std::string_view(name)};
        float number = 0;
        Color color;
        json::array parts = value.is_array() ? value.get_array() : json::array();
        // Short vectors are filled up and long ones cut: [0, 1] becomes [0, 1, 0, 0].
        parts.resize(4, 0);
        Vec4 vector;
        if (Codec<float>::Read(number, value, style))
            block.SetFloat(property, number);
        else if (value.is_string() && value.get_string().starts_with('#') && Codec<Color>::Read(color, value, style))
            block.SetColor(property, color);
        else if (value.is_array() && Codec<Vec4>::Read(vector, parts, style))
            block.SetVector(property, vector);
        else if (value.is_string() && Assets::Exists(value.get_string()))
            block.SetTexture(property, Assets::Get<Texture>(value.get_string()));
        else
            return false;
    }
    return true;
}

json::value Codec<PropertyBlock>::Write(const PropertyBlock& block, const WriteStyle& style) {
    json::object out;
    for (const PropertyBlock::Value& value : block._values) {
        const std::string& name = PropertyNames()[value.id];
        const Vec4& v = value.value;
        if (value.kind == PropertyBlock::Kind::Float)
            out[name] = Codec<float>::Write(v.x, style);
        else if (value.kind == PropertyBlock::Kind::Color)
            out[name] = Codec<Color>::Write({v.x, v.y, v.z, v.w}, style);
        else
            out[name] = Codec<Vec4>::Write(v, style);
    }
    for (const PropertyBlock::TextureValue& value : block._textures) {
        const Texture* texture = value.texture.Get();
        // A texture without an asset path has no name to write and is left out. Where a value has
        // the same name the texture replaces it, being written later.
        if (texture && !texture->AssetPath().empty()) out[PropertyNames()[value.id]] = texture->AssetPath();
    }
    return out;
}
