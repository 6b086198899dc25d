#pragma once
#include "engine/render/Drawable.h"

namespace Ruver2048 {

// Changes how several renderers look, all at once.
class MaterialChanger : public Component {
public:
    const std::vector<Link<Drawable>>& Renders() const { return _renderers; }

    void SetMaterial(Material& material);
    void SetColor(ShaderProperty property, const Color& color);  // what else they have of their own stays
    void SetFloat(ShaderProperty property, float value);

    FIELDS(_renderers)

private:
    std::vector<Link<Drawable>> _renderers;
};

}  // namespace Ruver2048
