#include "engine/physics/bullet/BallContact.h"

#include "engine/base/Clock.h"

namespace {
constexpr float kStartsAt = 0.04f;      // just before they touch
constexpr float kLeastLean = 0.01f;     // or balls shot from one place would stand on top of each other
constexpr float kDeepestPush = -0.15f;  // so that a ball that grew pushes others away at 3 units/s at most

bool IsBall(const btCollisionObjectWrapper& side) {
    return side.getCollisionShape()->getShapeType() == SPHERE_SHAPE_PROXYTYPE;
}
float RadiusOf(const btCollisionObjectWrapper& ball) {
    return static_cast<const btSphereShape*>(ball.getCollisionShape())->getRadius();
}

btVector3 VelocityOf(const btCollisionObjectWrapper& side) {
    const btRigidBody* body = btRigidBody::upcast(side.getCollisionObject());
    return body ? body->getLinearVelocity() : btVector3(0, 0, 0);
}

// Where a ball meets something: the normal points towards the ball.
struct Meeting {
    btVector3 normal, onOther;
    float gap;
};

Meeting MeetBall(const btVector3& center, float radius, const btCollisionObjectWrapper& other) {
    const btVector3 otherCenter = other.getWorldTransform().getOrigin();
    btVector3 apart = center - otherCenter;
    const float lean = kLeastLean * std::abs(apart.y());
    if (std::abs(apart.x()) < lean) apart.setX(apart.x() < 0 ? -lean : lean);
    const float far = apart.length();
    const btVector3 normal = far > 1e-6f ? apart / far : btVector3(0, 1, 0);
    return {normal, otherCenter + normal * RadiusOf(other), far - radius - RadiusOf(other)};
}

Meeting MeetBox(const btVector3& center, float radius, const btCollisionObjectWrapper& box) {
    const btTransform& place = box.getWorldTransform();
    const btVector3 half = static_cast<const btBoxShape*>(box.getCollisionShape())->getHalfExtentsWithMargin();
    const btVector3 inside = place.invXform(center);
    btVector3 nearest = inside;
    nearest.setMax(-half);
    nearest.setMin(half);
    const btVector3 apart = inside - nearest;
    const float far = apart.length();
    if (far > 1e-6f) return {place.getBasis() * (apart / far), place * nearest, far - radius};

    // Its center is within the box: out by the nearest side.
    const btVector3 depth = half - inside.absolute();
    const int axis = depth.minAxis();
    btVector3 normal(0, 0, 0);
    normal[axis] = inside[axis] < 0 ? -1.f : 1.f;
    nearest[axis] = normal[axis] * half[axis];
    return {place.getBasis() * normal, place * nearest, -depth[axis] - radius};
}

struct Maker : btCollisionAlgorithmCreateFunc {
    btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info,
                                                   const btCollisionObjectWrapper* a,
                                                   const btCollisionObjectWrapper* b) override {
        return new (info.m_dispatcher1->allocateCollisionAlgorithm(sizeof(BallContact))) BallContact(info, a, b);
    }
};
}  // namespace

void BallContact::Register(btCollisionDispatcher& dispatcher) {
    static Maker maker;
    dispatcher.registerCollisionCreateFunc(SPHERE_SHAPE_PROXYTYPE, SPHERE_SHAPE_PROXYTYPE, &maker);
    dispatcher.registerCollisionCreateFunc(SPHERE_SHAPE_PROXYTYPE, BOX_SHAPE_PROXYTYPE, &maker);
    dispatcher.registerCollisionCreateFunc(BOX_SHAPE_PROXYTYPE, SPHERE_SHAPE_PROXYTYPE, &maker);
}

BallContact::BallContact(const btCollisionAlgorithmConstructionInfo& info, const Side* a, const Side* b)
    : btActivatingCollisionAlgorithm(info, a, b),
      _held(m_dispatcher->getNewManifold(a->getCollisionObject(), b->getCollisionObject())) {}

void BallContact::processCollision(const Side* a, const Side* b, const btDispatcherInfo&, btManifoldResult* result) {
    result->setPersistentManifold(_held);
    const bool isBallFirst = IsBall(*a);
    const Side &ball = isBallFirst ? *a : *b, &other = isBallFirst ? *b : *a;
    const btVector3& center = ball.getWorldTransform().getOrigin();
    const float radius = RadiusOf(ball);
    const Meeting meeting = IsBall(other) ? MeetBall(center, radius, other) : MeetBox(center, radius, other);
    if (meeting.gap > kStartsAt) return _held->clearManifold();

    // A bounce that is due within this step happens now; held back by the gap it would come out weaker or not at all.
    const float approach = (VelocityOf(other) - VelocityOf(ball)).dot(meeting.normal);
    const bool bounces = approach > BallContact::kSlowestBounce && approach * Clock::kPhysicsStep > meeting.gap;
    const float gap = bounces ? std::clamp(meeting.gap, kDeepestPush, 0.f) : std::max(meeting.gap, kDeepestPush);
    const btVector3 onBall = meeting.onOther + meeting.normal * gap;
    const btVector3 &onA = isBallFirst ? onBall : meeting.onOther, &onB = isBallFirst ? meeting.onOther : onBall;
    const btCollisionObject &objectA = *a->getCollisionObject(), &objectB = *b->getCollisionObject();
    btManifoldPoint point(objectA.getWorldTransform().invXform(onA), objectB.getWorldTransform().invXform(onB),
                          isBallFirst ? meeting.normal : -meeting.normal, gap);
    point.m_positionWorldOnA = onA;
    point.m_positionWorldOnB = onB;
    point.m_combinedFriction = gCalculateCombinedFrictionCallback(&objectA, &objectB);
    point.m_combinedRestitution = gCalculateCombinedRestitutionCallback(&objectA, &objectB);
    point.m_partId0 = a->m_partId;
    point.m_partId1 = b->m_partId;
    point.m_index0 = a->m_index;
    point.m_index1 = b->m_index;
    if (_held->getNumContacts())
        _held->replaceContactPoint(point, 0);  // which keeps what the solver found last time
    else
        _held->addManifoldPoint(point);
}
