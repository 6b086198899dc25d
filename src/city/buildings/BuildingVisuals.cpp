#include "city/buildings/BuildingVisuals.h"

#include "city/buildings/BuildingAnimatorController.h"
#include "engine/animation/Animator.h"
#include "engine/render/drawables/StandingPicture.h"

REGISTER_COMPONENT(BuildingVisuals);

void BuildingVisuals::Awake() {
    for (Animator* animator : Owner().GetComponentsWithin<Animator>()) animators.emplace_back(*animator);
    for (Drawable* renderer : Owner().GetComponentsWithin<Drawable>()) renderers.emplace_back(*renderer);
}

void BuildingVisuals::Init() { buildingAnimatorController->Init(); }

void BuildingVisuals::SetCarried(bool isCarried) {
    constexpr int kAboveAll = 40;
    if (std::exchange(_isCarried, isCarried) == isCarried) return;
    for (const Ref<Drawable>& renderer : renderers)
        if (renderer) renderer->sortingOrder += isCarried ? kAboveAll : -kAboveAll;
}

// One that comes back from the pool takes the looks of its new place.
void BuildingVisuals::SetVisible(bool visible) {
    for (const Ref<Animator>& animator : animators)
        if (animator) animator->SetEnabled(visible);
    for (const Ref<Drawable>& renderer : renderers) {
        if (!renderer) continue;
        renderer->SetEnabled(visible);
        auto* picture = dynamic_cast<StandingPicture*>(renderer.Get());
        if (picture && visible) picture->Vary();
    }
}
