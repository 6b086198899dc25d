#pragma once
#include "engine/physics/RigidBody.h"

class btPoint2PointConstraint;

// Ties a point of its body to another body, or to a point of the world: chains and swinging arms. The two don't
// collide.
class HingeJoint : public Component {
public:
    HingeJoint();
    ~HingeJoint() override;

    void Connect(RigidBody* other);  // none ties it to where it is
    RigidBody* ConnectedBody() const { return _connectedBody.Get(); }
    const Vec3& Anchor() const { return _anchor; }
    // Within the object, in its own units; the other body is held where that point is now.
    void SetAnchor(const Vec3& anchor);

    FIELDS((_connectedBody, "connectedBody"), (_anchor, "anchor"))

private:
    friend class PhysicsWorld;

    void OnEnable() override;
    void OnDisable() override;
    void Hold();     // once both bodies are there
    void Release();  // until then
    bool Concerns(const RigidBody& body) const { return _body == &body || _connected == &body; }

    Link<RigidBody> _connectedBody;
    Vec3 _anchor{0};

    PhysicsWorld* _world = nullptr;
    RigidBody *_body = nullptr, *_connected = nullptr;  // while it holds them
    std::optional<Vec3> _otherAnchor;                   // within the other object, or in the world
    bool _isTiedToWorld = true;                         // not merely because the other body is gone
    std::unique_ptr<btPoint2PointConstraint> _constraint;
};
