/*
 * Writes to each linked renderer in turn: SetMaterial replaces the shared material, while SetColor
 * and SetFloat change one value among the properties reached through the renderer itself.
 */
#include "presentation/camera/helpers/MaterialChanger.h"

namespace Ruver2048 {

REGISTER_COMPONENT(MaterialChanger);

void MaterialChanger::SetMaterial(Material& material) {
    for (const auto& renderer : _renderers) renderer->SetSharedMaterial(&material);
}

void MaterialChanger::SetColor(ShaderProperty property, const Color& color) {
    for (const auto& renderer : _renderers) renderer->Properties().SetColor(property, color);
}

void MaterialChanger::SetFloat(ShaderProperty property, float value) {
    for (const auto& renderer : _renderers) renderer->Properties().SetFloat(property, value);
}

}  // namespace Ruver2048
