#pragma once
#include "engine/scene/SceneObject.h"

// Keeps its object upright, whatever its parent does.
class AntiRotator : public Component {
protected:
    void Update() override { Owner().SetRotation(kNoRotation); }
};
