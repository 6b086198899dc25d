#pragma once
#include "engine/scene/SceneObject.h"

// Turns its object by so many degrees a frame, about the axes of the world.
class rotateObject : public Component {
public:
    FIELDS(rotateX, rotateY, rotateZ)

protected:
    void Update() override { Owner().SetRotation(Euler(rotateX, rotateY, rotateZ) * Owner().Rotation()); }

private:
    float rotateX = 0, rotateY = 0, rotateZ = 0;
};
