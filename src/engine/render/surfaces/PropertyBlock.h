#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/data/FieldTable.h"

class Texture;

// An input of shaders, by its name: "_TintColor". Look it up once and keep it.
class ShaderProperty {
public:
    ShaderProperty(const char* name) : ShaderProperty(std::string_view(name)) {}
    ShaderProperty(const std::string& name) : ShaderProperty(std::string_view(name)) {}
    explicit ShaderProperty(std::string_view name);

    const std::string& Name() const;
    int Id() const { return _id; }
    bool operator==(const ShaderProperty&) const = default;

private:
    int _id;
};

// Values for inputs of shaders. A material holds one; a renderer may have another, which wins over its material's.
class PropertyBlock {
public:
    void SetFloat(ShaderProperty property, float value) { Set(property, {value, 0, 0, 0}, Kind::Float); }
    void SetColor(ShaderProperty property, const Color& c) { Set(property, {c.r, c.g, c.b, c.a}, Kind::Color); }
    void SetVector(ShaderProperty property, const Vec4& value) { Set(property, value, Kind::Vector); }
    void SetTexture(ShaderProperty property, Texture* texture);

    // Zero, clear or none where it isn't set.
    float GetFloat(ShaderProperty property) const { return GetVector(property).x; }
    Color GetColor(ShaderProperty property) const;
    Vec4 GetVector(ShaderProperty property) const;
    Texture* GetTexture(ShaderProperty property) const;

    bool Has(ShaderProperty property) const { return Find(property.Id()) || FindTexture(property.Id()); }
    void Clear();
    bool IsEmpty() const { return _values.empty() && _textures.empty(); }

    // --- for drawing
    struct TextureValue {
        int id;
        Link<Texture> texture;
        bool operator==(const TextureValue&) const = default;
    };
    const Vec4* Find(int id) const;
    const TextureValue* FindTexture(int id) const;
    const std::vector<TextureValue>& Textures() const { return _textures; }

private:
    friend struct Codec<PropertyBlock>;
    enum class Kind { Float, Color, Vector };
    struct Value {
        int id;
        Kind kind;
        Vec4 value;
    };
    void Set(ShaderProperty property, const Vec4& value, Kind kind);

    std::vector<Value> _values;
    std::vector<TextureValue> _textures;
};

// Written as {"_Contrast": 1, "_TintColor": "#FFD23C", "_Offset": [0, 1], "_MainTex": "emoji/1f381"}.
template <>
struct Codec<PropertyBlock> : PlainCopy<PropertyBlock> {
    static bool Read(PropertyBlock& value, const json::value& from, const ReadStyle&);
    static json::value Write(const PropertyBlock& value, const WriteStyle&);
};
