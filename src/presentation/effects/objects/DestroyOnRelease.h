#pragma once
#include "engine/scene/SceneObject.h"

// Stands on what only testers are to see.
class DestroyOnRelease : public Component {
protected:
    void Awake() override;
};
