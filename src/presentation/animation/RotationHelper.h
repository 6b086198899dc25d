#pragma once
#include "engine/scene/SceneObject.h"

// An angle that animations drive; code turns the piece by it.
class RotationHelper : public Component {
public:
    float RotationAngle() const { return _rotationAngle; }
    void ResetAngle() { _rotationAngle = 0; }

    FIELDS(_rotationAngle)

private:
    float _rotationAngle = 0;
};
