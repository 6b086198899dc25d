#pragma once
#include "../frame/PlayedGame.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/bullet/Bullet.h"
#include "engine/physics/colliders/SphereCollider.h"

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
    }
    ~PlainBoard() {
        for (const auto& body : bodies) _world.removeRigidBody(body.get());
    }

    // Both boards are stirred alike.
    void Push(std::size_t piece, const Vec3& speed) {
        btRigidBody& body = *bodies[piece + kWalls];
        if (body.isStaticObject()) return;
        body.setLinearVelocity(body.getLinearVelocity() + ToBullet(speed));
    }
    void Step() { _world.stepSimulation(Clock::kPhysicsStep, 0); }

    std::vector<std::unique_ptr<btRigidBody>> bodies;

private:
    btRigidBody& Add(std::unique_ptr<btCollisionShape> shape, float mass, const Vec3& position) {
        btVector3 inertia(0, 0, 0);
        if (mass > 0) shape->calculateLocalInertia(mass, inertia);
        bodies.push_back(std::make_unique<btRigidBody>(mass, nullptr, shape.get(), inertia));
        btRigidBody& body = *bodies.back();
        body.setWorldTransform(ToBullet(Place{position}));
        body.setInterpolationWorldTransform(body.getWorldTransform());
        body.setFriction(0.3f);
        body.setRestitution(0.3f);
        _world.addRigidBody(&body);
        _shapes.push_back(std::move(shape));
        return body;
    }
    void AddBox(const Vec3& position, const Vec3& half) {
        Add(std::make_unique<btBoxShape>(ToBullet(half)), 0, position);
    }
    void AddPiece(RigidBody& piece) {
        Collider& collider = *piece.Owner().GetComponentWithin<Collider>();
        std::unique_ptr<btCollisionShape> shape;
        if (dynamic_cast<SphereCollider*>(&collider))
            shape = std::make_unique<btSphereShape>(collider.BoundingRadius());
        else
            shape = std::make_unique<btBoxShape>(ToBullet(collider.WorldBounds().extents));
        btRigidBody& body = Add(std::move(shape), piece.IsKinematic() ? 0 : piece.Mass(), piece.Owner().Position());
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
};

template <class Step>
double TimeOf(Step step) {
    return SecondsFor(step);
}

inline double Median(std::vector<double>& times) {
    std::ranges::nth_element(times, times.begin() + times.size() / 2);
    return times[times.size() / 2];
}
