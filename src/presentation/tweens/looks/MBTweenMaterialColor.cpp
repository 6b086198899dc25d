/*
 * Writes one blended colour to each listed material.
 */
#include "presentation/tweens/looks/MBTweenMaterialColor.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenMaterialColor);

void MBTweenMaterialColor::UpdateTweenWithFactor(float factor) {
    // Built from the name on each update, so a changed name takes effect at the next one.
    const ShaderProperty property(colorShaderName);
    for (const auto& material : materials) material->properties.SetColor(property, Lerp(startColor, endColor, factor));
}

}  // namespace MBTweens
