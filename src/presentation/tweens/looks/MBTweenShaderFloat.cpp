/*
 * Writes a blended number into the properties of each listed renderer, under a name read anew on
 * each update.
 */
#include "presentation/tweens/looks/MBTweenShaderFloat.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenShaderFloat);

void MBTweenShaderFloat::UpdateTweenWithFactor(float factor) {
    const ShaderProperty property(propertyName);
    for (const auto& renderer : renderers)
        renderer->Properties().SetFloat(property, Lerp(startParam, endParam, factor));
}

}  // namespace MBTweens
