#pragma once
#include "engine/scene/SceneObject.h"

class Camera;

// Part of the interface that stays over something in the world. Behind the camera it waits at the opposite border.
class UIOverlay : public Component {
public:
    virtual void SetTarget(SceneObject* target) { _target = target; }
    void Setup(Camera& cam) { _worldCamera = cam; }
    bool IsInWorldCanvas() const { return isInWorldCanavs; }

    Vec3 ConvertToUIPosition(const Vec3& worldPosition) const;
    static Vec3 Vector3Maxamize(const Vec3& vector);  // its longer side becomes 1

    FIELDS(offset, isInWorldCanavs)

protected:
    void LateUpdate() override;

    Vec3 offset{0};
    bool isInWorldCanavs = false;  // takes places of the world as they are
    Ref<SceneObject> _target;
    Ref<Camera> _worldCamera;
};
