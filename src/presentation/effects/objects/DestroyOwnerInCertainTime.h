#pragma once
#include "engine/scene/SceneObject.h"

// Ends its object after a while, and at the latest with the attempt at the level.
class DestroyOwnerInCertainTime : public Component {
public:
    FIELDS(_timeAlive)

protected:
    void Start() override;
    void Update() override;

private:
    float _timeAlive = 1, _timer = 0;
};
