#include "engine/physics/Physics.h"

#include "engine/base/Guard.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/bullet/ContactList.h"

void Physics::Open() { _layers = LayerMatrix::Read(); }

void Physics::Step() {
    if (_isAutomatic) PhysicsWorld::Main().Step(Clock::kPhysicsStep);
}

void Physics::Close() {
    PhysicsWorld::CloseMain();
    _gravity = {0, -40, 0};
    _sleepThreshold = 0.05f;
    _solverIterations = 30;
    _isAutomatic = true;
}

void Physics::SetGravity(const Vec3& gravity) {
    if (_gravity == gravity) return;
    _gravity = gravity;
    for (RigidBody* body : PhysicsWorld::Main()._bodies) body->WakeUp();
}

// --- who meets whom

std::uint32_t Physics::Mask(std::initializer_list<std::string_view> layerNames) {
    std::uint32_t mask = 0;
    for (const std::string_view name : layerNames)
        if (const int layer = _layers.Number(name); layer >= 0) mask |= 1u << layer;
    return mask;
}

void Physics::IgnoreCollision(Collider& first, Collider& second, bool ignore) {
    if (first.Ignores(second) == ignore) return;
    if (ignore)
        first._ignored.push_back(second._number);
    else
        std::erase(first._ignored, second._number);
    if (first._world) first._world->RefreshPairs(first);
}

bool Physics::Meet(const Collider& a, const Collider& b) {
    return _layers.Meets(a._layer) >> b._layer & 1 && !a.Ignores(b) && !b.Ignores(a);
}

// --- callbacks

void Physics::Tell(const ContactEvent& event) {
    TellSide(event, *event.a, *event.b, event.relativeVelocity);
    TellSide(event, *event.b, *event.a, -event.relativeVelocity);
}

// Once one of the two was switched off by a callback, nothing more is told of them.
template <class Call>
void Physics::TellComponents(SceneObject& object, Call call) {
    const auto& components = object.Components();
    for (std::size_t i = 0; i < components.size();) {
        Component& component = *components[i];
        try {
            if (component._isLive && !component._isGone) call(component);
        } catch (...) {
            LogException(fmt::format("a contact of {} of {}", TypeNameOf(component), object.Path()),
                         std::current_exception());
        }
        if (i < components.size() && components[i] == &component) ++i;  // else it removed itself, and the next stands here
    }
}

void Physics::TellSide(const ContactEvent& event, Collider& self, Collider& other, const Vec3& velocity) {
    if (!self._world || !other._world) return;
    const bool isTrigger = self.IsTrigger() || other.IsTrigger();
    const Contact contact{other.Body() ? other.Body()->Owner() : other.Owner(), other, self,
                          std::span(event.points).first(event.pointCount), velocity};
    const auto tell = [&](Component& component) {
        if (!self._world || !other._world) return;
        if (isTrigger) {
            if (event.change == ContactEvent::Begin) component.OnTriggerEnter(other);
            if (event.change == ContactEvent::Stay) component.OnTriggerStay(other);
            if (event.change == ContactEvent::End) component.OnTriggerExit(other);
            return;
        }
        if (event.change == ContactEvent::Begin) component.OnContactEnter(contact);
        if (event.change == ContactEvent::Stay) component.OnContactStay(contact);
        if (event.change == ContactEvent::End) component.OnContactExit(contact);
    };
    SceneObject *bodyObject = self.Body() ? &self.Body()->Owner() : nullptr, *colliderObject = &self.Owner();
    if (bodyObject && bodyObject != colliderObject) TellComponents(*bodyObject, tell);
    TellComponents(*colliderObject, tell);
}
