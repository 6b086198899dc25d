#pragma once
#include "engine/scene/SceneObject.h"

// Keeps its object, a camera, at an offset from what it follows.
class CameraTransposer : public Component {
public:
    Link<SceneObject> follow;
    Vec3 followOffset{0, 0, -10};

    FIELDS(follow, followOffset)

protected:
    void LateUpdate() override {
        if (follow) Owner().SetPosition(follow->Position() + followOffset);
    }
};
