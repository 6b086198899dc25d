#pragma once
#include "engine/physics/RigidBody.h"

// How far a body may turn about one axis, in degrees from where it stood when the joint came to life.
struct AngularLimit {
    enum Motion { Free, Limited, Locked };

    Motion motion = Free;
    float low = 0, high = 0, bounciness = 0;
    FIELDS(motion, low, high, bounciness)
};
ENUM_NAMES(AngularLimit::Motion, Free, Limited, Locked)

// Keeps a ball from turning further than its picture should. Bodies of the board turn only about the axis that points
// into it, so of the three limits the one about that axis counts: z, or x when the joint's own axis is forward.
class AngularJoint : public Component {
public:
    ~AngularJoint() override;

    void SetAxis(const Vec3& axis) { _axis = axis; }
    void SetLimits(const AngularLimit& x, const AngularLimit& y, const AngularLimit& z);
    void Connect(RigidBody* other);  // whose turns it follows; none for the world

    FIELDS((_axis, "axis"), (_x, "x"), (_y, "y"), (_z, "z"), (_connectedBody, "connectedBody"))

private:
    friend class PhysicsWorld;

    void OnEnable() override;
    void OnDisable() override;
    void Hold();  // after each step

    Vec3 _axis{1, 0, 0};
    AngularLimit _x, _y, _z;
    Link<RigidBody> _connectedBody;

    PhysicsWorld* _world = nullptr;
    Quat _start = kNoRotation;  // as seen from the other body
};
