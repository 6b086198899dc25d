#pragma once
#include "engine/scene/SceneObject.h"

// Hides its object from players.
class DevelopmentModeOnly : public Component {
protected:
    void Awake() override {
        if (!DEBUG_BUILD) Owner().SetActive(false);
    }
};
