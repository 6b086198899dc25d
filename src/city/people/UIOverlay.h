#pragma once
#include "engine/scene/SceneObject.h"

class Camera;

// Part of the interface that stays over something in the world.
class UIOverlay : public Component {
public:
    virtual void SetTarget(SceneObject* target, Camera* worldCamera);
    bool IsInWorldCanvas() const { return isInWorldCanavs; }

    FIELDS(offset, isInWorldCanavs)

protected:
    void LateUpdate() override;

    Vec3 offset{0};
    bool isInWorldCanavs = false;  // takes places of the world as they are
    Ref<SceneObject> _target;
    Ref<Camera> _worldCamera;
};
