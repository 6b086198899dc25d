#pragma once
#include "engine/render/drawables/MeshRenderer.h"

class RigidBody;

// For trying out bodies: the arrow keys spin it, and it is red while it sleeps.
class Rotation : public Component {
public:
    FIELDS(_speed)

protected:
    void Awake() override;
    void FixedUpdate() override;

private:
    float _speed = 10;
    RigidBody* _rigidbody = nullptr;
    MeshRenderer* _meshRenderer = nullptr;
};
