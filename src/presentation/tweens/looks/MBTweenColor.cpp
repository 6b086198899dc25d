/*
 * Finds what to colour on the target or the owner, then writes the blended colour to a graphic, to
 * materials, or to both.
 */
#include "presentation/tweens/looks/MBTweenColor.h"

#include "engine/render/drawables/MeshRenderer.h"
#include "engine/ui/graphics/Graphic.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenColor);

namespace {
const ShaderProperty kColor = "_Color";
}

void MBTweenColor::Awake() {
    FindTargets();
    MBTweenBase::Awake();
}

void MBTweenColor::FindTargets() {
    // Runs again on each update until a graphic or a material turns up, so one added later is
    // still found.
    if (uiGraphicElement || !materials.empty()) return;
    const SceneObject& shown = target ? *target : Owner();
    uiGraphicElement = shown.GetComponent<Graphic>();
    const auto* renderer = shown.GetComponent<MeshRenderer>();
    if (renderer && renderer->SharedMaterial()) materials = {renderer->SharedMaterial()};
}

::Color MBTweenColor::Color() const {
    // The graphic goes before the materials, and of those the first speaks for the rest; with
    // neither, the end colour is given.
    if (uiGraphicElement) return uiGraphicElement->color;
    return materials.empty() ? endColor : materials.front()->properties.GetColor(kColor);
}

void MBTweenColor::UpdateTweenWithFactor(float factor) {
    FindTargets();
    const ::Color color = Lerp(startColor, endColor, factor);
    if (uiGraphicElement) uiGraphicElement->color = color;
    for (const auto& material : materials) material->properties.SetColor(kColor, color);
}

}  // namespace MBTweens
