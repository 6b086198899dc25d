#pragma once
#include <memory>

#include "engine/render/surfaces/PropertyBlock.h"
#include "engine/scene/DataAsset.h"

// How drawn colours meet what is there already.
enum class BlendMode { Opaque, Alpha, Additive };
ENUM_NAMES(BlendMode, Opaque, Alpha, Additive)

// What a surface looks like: a shader with its inputs, and when it is drawn. Shared between renderers; one that changes
// its look alone takes a copy.
class Material : public DataAsset {
public:
    Material();
    ~Material() override;

    std::string shader = "plain";  // of assets/shaders
    int queue = 3000;              // lower ones are drawn first; below 2500 the nearest hides the others
    BlendMode blend = BlendMode::Alpha;
    bool usesDepth = false;  // hidden by what is in front of it, and hides what is behind
    bool isRound = false;    // shows nothing in the corners of a square, which aren't drawn then
    PropertyBlock properties;

    // Texts that the shader picks from by number: those on the balls.
    std::vector<std::string> labels;

    // What its shader gets: from the properties of the one that is drawn, else its own, else the usual.
    Vec4 ValueOf(ShaderProperty property, const PropertyBlock* own) const;
    Texture* TextureOf(ShaderProperty property, const PropertyBlock* own) const;

    bool HasDepth() const { return usesDepth || queue < 2500; }
    bool IsGround() const { return !HasDepth() && queue <= 2600; }  // flat, and below all that stands on it
    bool IsSolid() const { return HasDepth() && blend == BlendMode::Opaque; }
    std::unique_ptr<Material> Copy() const;
    int Number() const { return _number; }  // in the order of making: for a stable drawing order

    FIELDS(shader, queue, blend, usesDepth, isRound, properties, labels)

private:
    static inline int _made = 0;
    int _number = ++_made;
};
