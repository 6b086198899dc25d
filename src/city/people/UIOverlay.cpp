/*
 * Keeps an interface element over its target by converting the target's position, plus an offset,
 * in every LateUpdate.
 */
#include "city/people/UIOverlay.h"

#include "engine/render/Camera.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(UIOverlay);

void UIOverlay::LateUpdate() {
    if (_target) Owner().SetPosition(ConvertToUIPosition(_target->Position() + offset));
}

Vec3 UIOverlay::ConvertToUIPosition(const Vec3& worldPosition) const {
    if (isInWorldCanavs || !_worldCamera) return worldPosition;
    Vec3 point = _worldCamera->WorldToViewportPoint(worldPosition);
    // Behind the camera the projection comes out mirrored, so it is turned back and scaled to the
    // border: (0.2, 0.4) becomes (0.8, 0.6), then (1, 0.75).
    if (point.z < 0) point = Vector3Maxamize({1 - point.x, 1 - point.y, 0});
    return UiSystem::ScreenToUi(_worldCamera->ViewportToScreenPoint(point));
}

Vec3 UIOverlay::Vector3Maxamize(const Vec3& vector) {
    const float longest = std::max({vector.x, vector.y, 0.f});
    return longest == 0 ? vector : vector / longest;
}
