/*
 * Collects the animators and drawables within an object once, in Awake, and switches them
 * together, by hand or as a culling sphere enters and leaves the main camera's view.
 */
#include "presentation/camera/CameraCulling.h"

REGISTER_COMPONENT(CameraCulling);

void CameraCulling::Awake() {
    for (Animator* animator : Owner().GetComponentsWithin<Animator>()) animators.push_back(animator);
    for (Drawable* drawable : Owner().GetComponentsWithin<Drawable>()) renderers.push_back(drawable);
}

void CameraCulling::Start() {
    if (autoCulling) SetAutoCulling(true);
}

void CameraCulling::SetAutoCulling(bool on) {
    autoCulling = on;
    culling.reset();
    SetVisible(!on);  // until the camera is seen to see it
    if (!on) return;
    culling = std::make_unique<CullingGroup>();
    culling->SetCamera(Camera::Main());
    // The group has one sphere, at index 0, which Update moves along with the object.
    culling->spheres = {{Owner().Position(), size}};
    culling->onChange = [this](int, bool isVisible) {
        SetVisible(isVisible);
        _onVisibilityChanged.Emit(isVisible);
    };
}

// Emits nothing itself; only the callback of the culling group tells the listeners.
void CameraCulling::SetVisible(bool visible) {
    _isVisible = visible;
    for (const auto& animator : animators)
        if (animator) animator->SetEnabled(visible);
    for (const auto& renderer : renderers)
        if (renderer) renderer->SetEnabled(visible);
}

void CameraCulling::Update() {
    if (!culling) return;
    culling->spheres[0] = {Owner().Position(), size};
    culling->Update();
}
