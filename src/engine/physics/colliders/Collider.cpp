#include "engine/physics/colliders/Collider.h"

#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/bullet/Bullet.h"

namespace {
// Sizes that are read back from a turned parent differ by a hair each time.
bool IsSameSize(const Vec3& a, const Vec3& b) {
    return glm::compMax(glm::abs(a - b)) <= 1e-4f * glm::compMax(glm::abs(b));
}
}  // namespace

Collider::Collider() = default;

Collider::~Collider() {
    if (_world) _world->Remove(*this);
}

void Collider::OnEnable() {
    if (!_world) PhysicsWorld::Main().Add(*this);
}

void Collider::OnDisable() {
    if (_world) _world->Remove(*this);
}

void Collider::SetTrigger(bool isTrigger) {
    if (_isTrigger == isTrigger) return;
    _isTrigger = isTrigger;
    Remake();
}

void Collider::SetMaterial(PhysicsMaterial* material) {
    _material = material;
    if (_world) _world->TakeMaterial(*this);
}

void Collider::SetCenter(const Vec3& center) {
    if (_center == center) return;
    _center = center;
    Remake();
}

void Collider::Remake() {
    PhysicsWorld* world = _world;
    if (world) world->Remove(*this);
    _shape.reset();
    if (world) world->Add(*this);
}

bool Collider::Measure() {
    const Vec3 scale = glm::max(glm::abs(Owner().WorldScale()), Vec3(1e-4f));
    if (_shape && IsSameSize(scale, _scale)) return false;
    if (!_shape) {
        _shape = MakeShape();
        _shape->setUserPointer(this);
    }
    _scale = scale;
    _shape->setLocalScaling(ToBullet(ShapeScale(scale)));
    return true;
}

Pose Collider::PlaceInWorld() const { return {TransformPoint(Owner().LocalToWorld(), _center), Owner().Rotation()}; }

// From the authored values alone: what is worked out from the moving body's place would change with each step.
Pose Collider::PlaceWithin(const SceneObject& body) const {
    Vec3 position = _center;
    Quat rotation = kNoRotation;
    for (const SceneObject* object = &Owner(); object != &body; object = object->Parent()) {
        position = object->LocalPosition() + object->LocalRotation() * (object->LocalScale() * position);
        rotation = object->LocalRotation() * rotation;
    }
    return {position == Vec3(0) ? position : position * body.WorldScale(), rotation};
}

bool Collider::Ignores(const Collider& other) const {
    return std::ranges::find(_ignored, other.Order()) != _ignored.end();
}

Bounds Collider::WorldBounds() {
    if (_world)
        _world->FollowObjects();
    else
        Measure();
    btVector3 least, most;
    _shape->getAabb(ToBullet(PlaceInWorld()), least, most);
    return Bounds::FromCorners(FromBullet(least), FromBullet(most));
}

Vec3 Collider::Extents() {
    if (!_world) Measure();
    btVector3 least, most;
    _shape->getAabb(btTransform::getIdentity(), least, most);
    return FromBullet(most - least) / 2.f;
}

float Collider::BoundingRadius() const { return Radius() * std::abs(Owner().WorldScale().x); }

Vec3 Collider::ClosestPoint(const Vec3& point) {
    const Bounds bounds = WorldBounds();
    return glm::clamp(point, bounds.Min(), bounds.Max());
}
