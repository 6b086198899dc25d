// What Physics answers about where things are.
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

#include <glm/gtx/quaternion.hpp>

#include "engine/physics/Physics.h"
#include "engine/physics/bullet/Simulation.h"

namespace {
struct Wanted {
    std::uint32_t mask;
    Triggers triggers;

    // Settles the question for a single collider. The masks of the proxies only sort out whole
    // objects early, and a compound object can hold several colliders. Null is never wanted.
    bool Is(const Collider* collider) const {
        return collider && mask >> collider->Owner().Layer() & 1 &&
               (triggers == Triggers::Include || !collider->IsTrigger());
    }
};

// Equal distances are decided by age, so the order of the hits doesn't depend on the order of the
// search.
bool IsNearer(const RayHit& a, const RayHit& b) {
    if (a.distance != b.distance) return a.distance < b.distance;
    return a.collider->Order() < b.collider->Order();
}

// For a compound, Bullet puts the number of the child into the triangle index. Without any info
// the shape is simple, and its part is 0.
int PartOf(const btCollisionWorld::LocalShapeInfo* info) { return info ? info->m_triangleIndex : 0; }

// Gathers the hits of a ray, or the nearest one alone. Balls, which are asked about all the time, are worked out here.
struct RayCollector : btBroadphaseRayCallback, btCollisionWorld::RayResultCallback {
    // The direction must have length 1, which the callers ensure through Normalized. Only then is
    // a share of the way times the length a distance in the world.
    RayCollector(const Ray& ray, float length, Wanted wanted, std::vector<RayHit>* all)
        : ray(ray),
          length(length),
          wanted(wanted),
          all(all),
          from(ToBullet(Pose{ray.origin})),
          to(ToBullet(Pose{ray.At(length)})) {
        m_flags |= btTriangleRaycastCallback::kF_FilterBackfaces;  // a mesh that it starts in
        // The broadphase is asked directly, so the values that Bullet's own ray test would prepare
        // for it are filled in here. The large number stands in for a division by 0 along an axis
        // the ray doesn't move on.
        m_lambda_max = length;
        for (int i = 0; i < 3; ++i) {
            m_rayDirectionInverse[i] = ray.direction[i] == 0 ? btScalar(BT_LARGE_FLOAT) : 1 / ray.direction[i];
            m_signs[i] = m_rayDirectionInverse[i] < 0;
        }
    }

    // True lets the search go on. Shapes other than balls report back through addSingleResult.
    bool process(const btBroadphaseProxy* proxy) override {
        if (!(std::uint32_t(proxy->m_collisionFilterGroup) & wanted.mask)) return true;
        auto& object = *static_cast<btCollisionObject*>(proxy->m_clientObject);
        const btTransform& place = object.getWorldTransform();
        if (object.getCollisionShape()->getShapeType() == SPHERE_SHAPE_PROXYTYPE)
            MeetBall(object, FromBullet(place.getOrigin()));
        else
            btCollisionWorld::rayTestSingle(from, to, &object, object.getCollisionShape(), place, *this);
        return true;
    }
    // Solves for the distance at which the ray is one radius away from the center. From 5 units in
    // front of a ball of radius 1, along is -5, outside 24 and root 1, so the hit is at 5 - 1 = 4.
    void MeetBall(const btCollisionObject& ball, const Vec3& center) {
        const float radius = static_cast<const btSphereShape*>(ball.getCollisionShape())->getRadius();
        const Vec3 away = ray.origin - center;
        const float along = glm::dot(away, ray.direction), outside = glm::dot(away, away) - radius * radius;
        const float root = along * along - outside;
        // In turn: the ray starts in the ball, the ball lies behind it, or the ray passes by.
        if (outside <= 0 || along >= 0 || root < 0) return;
        const float distance = -along - std::sqrt(root);
        // The fraction begins at 1, so this also drops balls beyond the end of the ray.
        if (distance < m_closestHitFraction * length)
            Take(ColliderOf(ball), (ray.At(distance) - center) / radius, distance / length);
    }
    btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool isWorldNormal) override {
        const btCollisionObject& object = *result.m_collisionObject;
        const btVector3 normal =
            isWorldNormal ? result.m_hitNormalLocal : object.getWorldTransform().getBasis() * result.m_hitNormalLocal;
        Take(ColliderOf(object, PartOf(result.m_localShapeInfo)), FromBullet(normal), result.m_hitFraction);
        // Tells Bullet how much of the ray still matters. When all hits are gathered it stays at
        // 1, since Take returns before it lowers it, and farther hits keep coming.
        return m_closestHitFraction;
    }
    void Take(Collider* collider, const Vec3& normal, float share) {
        if (!wanted.Is(collider)) return;
        const RayHit hit{collider, ray.At(share * length), normal, share * length};
        if (all) return all->push_back(hit);
        if (!nearest.collider || IsNearer(hit, nearest)) nearest = hit;
        // An equally near one is asked too, so that the older of them answers whatever the order of the search.
        m_closestHitFraction = std::nextafter(share, 2.f);
    }

    Ray ray;
    float length;
    Wanted wanted;
    std::vector<RayHit>* all;
    btTransform from, to;
    RayHit nearest;
};

// Keeps the nearest hit of a ball that is swept along the ray, passing over the colliders that it
// touched at the start.
struct SphereCollector : btCollisionWorld::ConvexResultCallback {
    SphereCollector(const Ray& ray, float length, Wanted wanted, std::span<Collider*> startsIn)
        : ray(ray), length(length), wanted(wanted), startsIn(startsIn) {}
    bool needsCollision(btBroadphaseProxy* proxy) const override {
        return std::uint32_t(proxy->m_collisionFilterGroup) & wanted.mask;
    }
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool isWorldNormal) override {
        Collider* collider = ColliderOf(*result.m_hitCollisionObject, PartOf(result.m_localShapeInfo));
        if (!wanted.Is(collider) || std::ranges::find(startsIn, collider) != startsIn.end())
            return m_closestHitFraction;
        const btVector3 normal =
            isWorldNormal ? result.m_hitNormalLocal
                          : result.m_hitCollisionObject->getWorldTransform().getBasis() * result.m_hitNormalLocal;
        // Despite its name, Bullet gives this point in the world. The distance is how far the
        // ball's center travels, not how far away the point is.
        const RayHit hit{collider, FromBullet(result.m_hitPointLocal), FromBullet(normal),
                         result.m_hitFraction * length};
        if (!nearest.collider || IsNearer(hit, nearest)) nearest = hit;
        // Slightly more than the hit itself, so that an equally near collider is still reported
        // and IsNearer can choose the older.
        return m_closestHitFraction = std::nextafter(result.m_hitFraction, 2.f);
    }

    Ray ray;
    float length;
    Wanted wanted;
    std::span<Collider*> startsIn;
    RayHit nearest;
};

Ray Normalized(const Ray& ray) { return {ray.origin, glm::normalize(ray.direction)}; }

// --- overlaps

// A ball, or a rod with round ends.
struct Probe {
    Vec3 from, to;
    float radius;

    Vec3 NearestTo(const Vec3& point) const {
        const Vec3 along = to - from;
        const float length2 = glm::dot(along, along);
        // The share of the way is the projection onto the rod: between (0, 0, 0) and (0, 2, 0),
        // the point (1, 1, 0) gives 2 / 4 and so (0, 1, 0). A ball has no length to divide by.
        return length2 == 0 ? from : Lerp(from, to, glm::dot(point - from, along) / length2);
    }
};

struct AnyTouch : btCollisionWorld::ContactResultCallback {
    btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper*, int, int,
                             const btCollisionObjectWrapper*, int, int) override {
        // Bullet also reports points that are merely close; a negative distance means that the
        // shapes really overlap.
        isTouching |= point.getDistance() < 0;
        return 0;
    }
    bool isTouching = false;
};

// For the forms that have no short answer.
bool TouchesAnyForm(btCollisionWorld& world, const Probe& probe, btCollisionShape& shape, const Pose& place) {
    const Vec3 along = probe.to - probe.from;
    const float length = glm::length(along);
    // Bullet's capsule stands along y, and its height leaves out the round ends, so it is just the
    // distance between the two points.
    btCapsuleShape rod(probe.radius, length);
    // These two exist for this question alone and are never added to the world.
    btCollisionObject a, b;
    a.setCollisionShape(&rod);
    // A ball has no direction, and dividing by its length of 0 would spoil the rotation.
    const Quat turn = length > 0 ? glm::rotation(Vec3(0, 1, 0), along / length) : kNoRotation;
    a.setWorldTransform(ToBullet(Pose{(probe.from + probe.to) / 2.f, turn}));
    b.setCollisionShape(&shape);
    b.setWorldTransform(ToBullet(place));
    AnyTouch touch;
    world.contactPairTest(&a, &b, touch);
    return touch.isTouching;
}

// Gathers candidates by their bounding boxes alone. Whether they really touch is left to Touches.
struct OverlapCollector : btBroadphaseAabbCallback {
    OverlapCollector(Wanted wanted, std::vector<Collider*>& near) : wanted(wanted), near(near) {}
    bool process(const btBroadphaseProxy* proxy) override {
        if (!(std::uint32_t(proxy->m_collisionFilterGroup) & wanted.mask)) return true;
        const auto& object = *static_cast<btCollisionObject*>(proxy->m_clientObject);
        const btCollisionShape& shape = *object.getCollisionShape();
        const int parts = shape.isCompound() ? static_cast<const btCompoundShape&>(shape).getNumChildShapes() : 1;
        // Each child of a compound is asked for its own collider.
        for (int part = 0; part < parts; ++part)
            if (Collider* collider = ColliderOf(object, part); wanted.Is(collider)) near.push_back(collider);
        return true;
    }
    Wanted wanted;
    std::vector<Collider*>& near;
};
}  // namespace

// Takes the cheapest test that fits the shape. Balls compare a distance with the sum of the radii,
// a ball against a box uses the box's closest point, and the rest goes through Bullet. Surfaces
// that just meet don't count as touching. Callers must have run FollowObjects before.
bool Physics::Touches(PhysicsWorld& world, Collider& collider, const Vec3& from, const Vec3& to, float radius) {
    const Probe probe{from, to, radius};
    const int form = collider._shape->getShapeType();
    if (form == SPHERE_SHAPE_PROXYTYPE) {
        const Vec3 center = TransformPoint(collider.Owner().LocalToWorld(), collider.Center());
        const float reach = radius + static_cast<const btSphereShape&>(*collider._shape).getRadius();
        return glm::distance(probe.NearestTo(center), center) < reach;
    }
    if (form == BOX_SHAPE_PROXYTYPE && from == to) return glm::distance(from, collider.ClosestPoint(from)) < radius;
    return TouchesAnyForm(world._simulation->world, probe, *collider._shape, collider.PlaceInWorld());
}

bool Physics::OverlapsSphere(Collider& collider, const Vec3& center, float radius) {
    // A collider that is in no world touches nothing.
    if (!collider._world) return false;
    collider._world->FollowObjects();
    return Touches(*collider._world, collider, center, center, radius);
}

std::optional<RayHit> Physics::RayCast(const Ray& ray, float length, std::uint32_t mask, Triggers triggers) {
    PhysicsWorld& world = PhysicsWorld::Main();
    world.FollowObjects();
    // Without a list the collector keeps the nearest hit alone and shortens the search with each
    // one it finds.
    RayCollector collector(Normalized(ray), length, {mask, triggers}, nullptr);
    world._simulation->broadphase.rayTest(collector.from.getOrigin(), collector.to.getOrigin(), collector);
    return collector.nearest.collider ? std::optional(collector.nearest) : std::nullopt;
}

void Physics::RayCastAll(const Ray& ray, float length, std::vector<RayHit>& hits, std::uint32_t mask,
                         Triggers triggers) {
    PhysicsWorld& world = PhysicsWorld::Main();
    world.FollowObjects();
    hits.clear();
    RayCollector collector(Normalized(ray), length, {mask, triggers}, &hits);
    world._simulation->broadphase.rayTest(collector.from.getOrigin(), collector.to.getOrigin(), collector);
    // Has to come before the removal below, which keeps the first hit of each collider and thus
    // the nearest.
    std::ranges::sort(hits, IsNearer);
    for (std::size_t i = 0; i < hits.size(); ++i)  // a mesh is hit in several triangles, and counts once
        hits.erase(std::remove_if(hits.begin() + i + 1, hits.end(),
                                  [&](const RayHit& hit) { return hit.collider == hits[i].collider; }),
                   hits.end());
}

std::optional<RayHit> Physics::SphereCast(const Ray& ray, float radius, float length, std::uint32_t mask,
                                          Triggers triggers) {
    std::array<Collider*, 100> startsIn;
    // Finds what the ball touches at the start, which the sweep must pass over. It also runs
    // FollowObjects, so the sweep below needs no call of its own.
    const int count = OverlapSphere(ray.origin, radius, startsIn, mask, triggers);
    SphereCollector collector(Normalized(ray), length, {mask, triggers}, std::span(startsIn).first(count));
    const btSphereShape ball(radius);
    // Uses the collector's ray, whose direction is normalized; with the caller's, the sweep could
    // be longer or shorter than length.
    const btTransform from = ToBullet(Pose{ray.origin}), to = ToBullet(Pose{collector.ray.At(length)});
    PhysicsWorld::Main()._simulation->world.convexSweepTest(&ball, from, to, collector);
    return collector.nearest.collider ? std::optional(collector.nearest) : std::nullopt;
}

int Physics::OverlapSphere(const Vec3& center, float radius, std::span<Collider*> found, std::uint32_t mask,
                           Triggers triggers) {
    // A rod whose ends coincide is a ball.
    return OverlapCapsule(center, center, radius, found, mask, triggers);
}

int Physics::OverlapCapsule(const Vec3& from, const Vec3& to, float radius, std::span<Collider*> found,
                            std::uint32_t mask, Triggers triggers) {
    PhysicsWorld& world = PhysicsWorld::Main();
    world.FollowObjects();
    // Kept between calls to save allocations, so two overlap questions must not run at the same
    // time.
    static std::vector<Collider*> near;
    near.clear();
    OverlapCollector collector({mask, triggers}, near);
    // The box around the rod: from (0, 0, 0) to (0, 2, 0) with radius 0.5 it spans (-0.5, -0.5,
    // -0.5) to (0.5, 2.5, 0.5).
    world._simulation->broadphase.aabbTest(ToBullet(glm::min(from, to) - radius), ToBullet(glm::max(from, to) + radius),
                                           collector);
    std::erase_if(near, [&](Collider* collider) { return !Touches(world, *collider, from, to, radius); });
    std::ranges::sort(near, {}, &Collider::Order);
    // Cut off after sorting, so a buffer that is too small gets the oldest colliders. The answer
    // never exceeds its size, and an empty buffer gives 0.
    const std::size_t count = std::min(near.size(), found.size());
    std::copy_n(near.begin(), count, found.begin());
    return int(count);
}
