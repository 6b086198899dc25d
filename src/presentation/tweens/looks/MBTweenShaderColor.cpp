/*
 * Writes a blended colour into the properties of each listed renderer, not into its material; an
 * empty list does nothing.
 */
#include "presentation/tweens/looks/MBTweenShaderColor.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenShaderColor);

void MBTweenShaderColor::UpdateTweenWithFactor(float factor) {
    const ShaderProperty property(propertyName);
    for (const auto& renderer : renderers)
        renderer->Properties().SetColor(property, Lerp(startColor, endColor, factor));
}

}  // namespace MBTweens
