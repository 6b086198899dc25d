/*
 * Tests each sphere against the camera's view and calls onChange only where the answer differs
 * from the one kept from before.
 */
#include "engine/render/drawables/CullingGroup.h"

void CullingGroup::Update() {
    if (!_camera) return;
    const View view = _camera->GetView();
    _visible.resize(spheres.size());
    for (int i = 0; i < int(spheres.size()); ++i) {
        const bool isVisible = view.Sees(spheres[i].center, spheres[i].radius);
        if (isVisible == _visible[i]) continue;
        _visible[i] = isVisible;
        if (onChange) onChange(i, isVisible);
    }
}
