/*
 * Holds the rules shared by all bodies and passes contacts on to components. Open loads the
 * layers, Step moves the main world by one fixed step, and Close puts the settings back to their
 * defaults. Meet decides whether two colliders affect each other, from the layers and the ignore
 * lists. Tell reports a contact once from each side, and TellSide picks the callback and the
 * objects that hear of it.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/bullet/ContactList.h"
#include "engine/scene/TellComponents.h"

void Physics::Open() { _layers = LayerMatrix::Read(); }

void Physics::Step() {
    if (_isAutomatic) PhysicsWorld::Main().Step(Clock::kPhysicsStep);
}

void Physics::Close() {
    PhysicsWorld::CloseMain();
    // These statics outlive the world, so the next game would otherwise inherit them. The layers
    // are read anew by Open.
    _gravity = {0, -40, 0};
    _sleepThreshold = 0.05f;
    _solverIterations = 30;
    _isAutomatic = true;
}

void Physics::SetGravity(const Vec3& gravity) {
    // Setting the same gravity again must not wake sleeping bodies.
    if (_gravity == gravity) return;
    _gravity = gravity;
    for (RigidBody* body : PhysicsWorld::Main()._bodies) body->WakeUp();
}

// --- who meets whom

std::uint32_t Physics::Mask(std::initializer_list<std::string_view> layerNames) {
    std::uint32_t mask = 0;
    for (const std::string_view name : layerNames) {
        const int layer = _layers.Number(name);
        if (layer < 0)
            Log::Error(fmt::format("there is no layer \"{}\"", name));
        else
            mask |= 1u << layer;
    }
    return mask;
}

void Physics::IgnoreCollision(Collider& first, Collider& second, bool ignore) {
    if (first.Ignores(second) == ignore) return;
    if (ignore)
        first._ignored.push_back(second.Order());
    else
        std::erase(first._ignored, second.Order());
    if (first._world) first._world->RefreshPairs(first);
}

bool Physics::Meet(const Collider& a, const Collider& b) {
    // One row of the matrix suffices because Join fills both. Ignoring is noted on one side only,
    // so both are asked.
    return _layers.Meets(a._layer) >> b._layer & 1 && !a.Ignores(b) && !b.Ignores(a);
}

// --- callbacks

void Physics::Tell(const ContactEvent& event) {
    TellSide(event, *event.a, *event.b, event.relativeVelocity);
    TellSide(event, *event.b, *event.a, -event.relativeVelocity);
}

// Once one of the two was switched off by a callback, nothing more is told of them.
void Physics::TellSide(const ContactEvent& event, Collider& self, Collider& other, const Vec3& velocity) {
    if (!self._world || !other._world) return;
    const bool isTrigger = self.IsTrigger() || other.IsTrigger();
    // Refers to the event's own points, so a callback must copy what it wants to keep.
    const Contact contact{other.Body() ? other.Body()->Owner() : other.Owner(), other, self,
                          std::span(event.points).first(event.pointCount), velocity};
    const bool isStay = event.change == ContactEvent::Stay && !isTrigger;
    const auto tell = [&](Component& component) {
        // Staying contacts go just to components that carry this flag; triggers aren't filtered.
        if (isStay && !(component._calls & Component::kContactStay)) return;
        if (!self._world || !other._world || !component.IsLive() || component.IsGone()) return;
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
    // The body's object hears first, then the collider's; if they are the same, it is told once.
    if (bodyObject && bodyObject != colliderObject) TellComponents(*bodyObject, "a contact", tell);
    TellComponents(*colliderObject, "a contact", tell);
}
