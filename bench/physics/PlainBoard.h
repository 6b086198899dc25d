#pragma once
#include "../frame/PlayedGame.h"
#include "core/util/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/bullet/Bullet.h"
#include "engine/physics/colliders/CapsuleCollider.h"
#include "engine/physics/colliders/SphereCollider.h"
#include "engine/physics/joints/HingeJoint.h"

// The same board in the physics library as it comes, with its own contacts.
class PlainBoard {
public:
    static constexpr int kWalls = 3;  // come first among the bodies

    PlainBoard(const std::vector<RigidBody*>& pieces, float halfWidth) {
        _world.setGravity(ToBullet(Physics::Gravity()));
        _world.getSolverInfo().m_numIterations = Physics::SolverIterations();
        AddBox({0, -1, 0}, {6, 1, 2});
        AddBox({-halfWidth - 1, 12, 0}, {1, 14, 2});
        AddBox({halfWidth + 1, 12, 0}, {1, 14, 2});
        for (RigidBody* piece : pieces) AddPiece(*piece);
        for (std::size_t i = 0; i < pieces.size(); ++i)
            for (const HingeJoint* joint : pieces[i]->Owner().GetComponentsWithin<HingeJoint>()) {
                const auto other = std::ranges::find(pieces, joint->ConnectedBody());
                AddJoint(*joint, *bodies[i + kWalls],
                         other == pieces.end() ? nullptr : bodies[other - pieces.begin() + kWalls].get());
            }
    }
    ~PlainBoard() {
        for (const auto& joint : _joints) _world.removeConstraint(joint.get());
        for (const auto& body : bodies) _world.removeRigidBody(body.get());
    }

    // Both boards are stirred alike.
    void Push(std::size_t piece, const Vec3& speed) {
        btRigidBody& body = *bodies[piece + kWalls];
        if (body.isStaticObject()) return;
        body.setLinearVelocity(body.getLinearVelocity() + ToBullet(speed));
    }
    // Both have the same to do in their next step.
    void Follow(const std::vector<RigidBody*>& pieces) {
        for (std::size_t i = 0; i < pieces.size(); ++i) {
            btRigidBody& body = *bodies[i + kWalls];
            const SceneObject& object = pieces[i]->Owner();
            if (body.isStaticObject()) continue;
            body.setWorldTransform(ToBullet(Pose{object.Position(), object.Rotation()}));
            body.setInterpolationWorldTransform(body.getWorldTransform());
            body.setLinearVelocity(ToBullet(pieces[i]->Velocity()));
            body.setAngularVelocity(ToBullet(pieces[i]->AngularVelocity()));
        }
    }
    void Step() { _world.stepSimulation(Clock::kPhysicsStep, 0); }

    std::vector<std::unique_ptr<btRigidBody>> bodies;

private:
    btRigidBody& Add(std::unique_ptr<btCollisionShape> shape, float mass, const Pose& place, int layer) {
        btVector3 inertia(0, 0, 0);
        if (mass > 0) shape->calculateLocalInertia(mass, inertia);
        bodies.push_back(std::make_unique<btRigidBody>(mass, nullptr, shape.get(), inertia));
        btRigidBody& body = *bodies.back();
        body.setWorldTransform(ToBullet(place));
        body.setInterpolationWorldTransform(body.getWorldTransform());
        body.setFriction(0.3f);
        body.setRestitution(0.3f);
        _world.addRigidBody(&body, 1 << layer, int(Physics::Layers().Meets(layer)));
        _shapes.push_back(std::move(shape));
        return body;
    }
    void AddBox(const Vec3& position, const Vec3& half) {
        Add(std::make_unique<btBoxShape>(ToBullet(half)), 0, {position}, Layers::BORDER_INT);
    }
    void AddJoint(const HingeJoint& joint, btRigidBody& body, btRigidBody* other) {
        if (!joint.IsEnabled()) return;
        const btVector3 pivot = ToBullet(joint.Anchor());
        if (other)
            _joints.push_back(std::make_unique<btPoint2PointConstraint>(
                body, *other, pivot, other->getWorldTransform().invXform(body.getWorldTransform() * pivot)));
        else
            _joints.push_back(std::make_unique<btPoint2PointConstraint>(body, pivot));
        _world.addConstraint(_joints.back().get(), true);
    }
    static std::unique_ptr<btCollisionShape> ShapeOf(Collider* collider) {
        if (!collider) return std::make_unique<btSphereShape>(0.1f);  // a link within a ball
        const Vec3 half = collider->Extents();
        if (dynamic_cast<SphereCollider*>(collider)) return std::make_unique<btSphereShape>(collider->BoundingRadius());
        if (dynamic_cast<CapsuleCollider*>(collider))
            return std::make_unique<btCapsuleShapeX>(half.y, 2 * (half.x - half.y));
        return std::make_unique<btBoxShape>(ToBullet(half));
    }
    void AddPiece(RigidBody& piece) {
        auto* collider = piece.Owner().GetComponentWithin<Collider>();
        const Pose place{piece.Owner().Position(), piece.Owner().Rotation()};
        btRigidBody& body = Add(ShapeOf(collider), piece.IsKinematic() ? 0 : piece.Mass(), place,
                                collider ? collider->Owner().Layer() : Layers::IGNORE_RAYCAST_INT);
        if (piece.IsKinematic()) return;
        body.setLinearFactor({1, 1, 0});
        body.setAngularFactor({0, 0, 1});
        body.setDamping(piece.Drag(), piece.AngularDrag());
        body.setActivationState(DISABLE_DEACTIVATION);
    }

    btDefaultCollisionConfiguration _configuration;
    btCollisionDispatcher _dispatcher{&_configuration};
    btDbvtBroadphase _broadphase;
    btSequentialImpulseConstraintSolver _solver;
    btDiscreteDynamicsWorld _world{&_dispatcher, &_broadphase, &_solver, &_configuration};
    std::vector<std::unique_ptr<btCollisionShape>> _shapes;
    std::vector<std::unique_ptr<btTypedConstraint>> _joints;
};

template <class Step>
double TimeOf(Step step) {
    return SecondsFor(step);
}

inline double Median(std::vector<double>& times) {
    std::ranges::nth_element(times, times.begin() + times.size() / 2);
    return times[times.size() / 2];
}
