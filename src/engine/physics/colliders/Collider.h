#pragma once
#include <memory>

#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/Follower.h"
#include "engine/scene/SceneObject.h"

class btCollisionObject;
class btCollisionShape;
class PhysicsWorld;
class RigidBody;

// Where something stands, without its size.
struct Pose {
    Vec3 position{0};
    Quat rotation = kNoRotation;
};

// What others can touch of an object. It is a part of the nearest body above it, or stands alone like a wall.
class Collider : public Component {
public:
    ~Collider() override;

    // A trigger holds nobody up; it tells who is inside.
    bool IsTrigger() const { return _isTrigger; }
    void SetTrigger(bool isTrigger);
    PhysicsMaterial* Material() const { return _material.Get(); }
    void SetMaterial(PhysicsMaterial* material);
    const Vec3& Center() const { return _center; }
    void SetCenter(const Vec3& center);

    RigidBody* Body() const { return _body; }  // that it is a part of; none while it is off, and for walls
    Bounds WorldBounds();
    Vec3 Extents();                    // half its measures along its object's own axes
    virtual float Radius() const = 0;  // at scale one: of a box half its width, of a mesh to its farthest vertex
    float BoundingRadius() const;      // in the world, by the object's scale along x
    virtual Vec3 ClosestPoint(const Vec3& point);

    FIELDS((_isTrigger, "isTrigger"), (_material, "material"), (_center, "center"))

protected:
    Collider();  // where the library's types are known

    virtual std::unique_ptr<btCollisionShape> MakeShape() const = 0;  // at scale one, about its centre
    virtual Vec3 ShapeScale(const Vec3& scale) const { return scale; }
    void Remake();  // after one of its measures changed

private:
    friend class ContactList;
    friend class Physics;
    friend class PhysicsWorld;
    friend class RigidBody;

    void OnEnable() final;
    void OnDisable() final;

    bool Measure();  // the shape, at its object's size; whether that changed
    Pose PlaceInWorld() const;
    Pose PlaceWithin(const SceneObject& body) const;  // in the world's measures
    bool Ignores(const Collider& other) const;

    bool _isTrigger = false;
    Link<PhysicsMaterial> _material;
    Vec3 _center{0};

    std::unique_ptr<btCollisionShape> _shape;
    std::unique_ptr<btCollisionObject> _object;  // unless it is a solid part of a body
    PhysicsWorld* _world = nullptr;              // while it is live
    RigidBody* _body = nullptr;
    Vec3 _scale{0};
    Pose _place;  // within its body, else in the world
    Follower _follower{*this};
    std::uint32_t _seenMoves = 0;
    int _layer = 0;
    int _firstPair = -1;                  // of its world's contacts
    std::vector<std::uint32_t> _ignored;  // by their order
};
