/*
 * Sets a body spinning while an arrow key is held, and colours its mesh by whether the body
 * sleeps.
 */
#include "presentation/effects/objects/Rotation.h"

#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"

REGISTER_COMPONENT(Rotation);

void Rotation::Awake() {
    _rigidbody = Owner().GetComponent<RigidBody>();
    _meshRenderer = Owner().GetComponent<MeshRenderer>();
}

void Rotation::FixedUpdate() {
    static constexpr std::pair<std::string_view, Vec3> kAxes[] = {
        {"UpArrow", {1, 0, 0}}, {"DownArrow", {-1, 0, 0}}, {"LeftArrow", {0, 0, 1}}, {"RightArrow", {0, 0, -1}}};
    // Each held key sets the velocity anew instead of adding to it, so with two keys held the
    // later one in the table wins.
    for (const auto& [key, axis] : kAxes)
        if (Input::IsKeyHeld(key)) _rigidbody->SetAngularVelocity(axis * (_speed * float(Clock::Now())));
    const Color color = _rigidbody->IsSleeping() ? Color{1, 0, 0} : Color{0, 1, 0};
    _meshRenderer->SharedMaterial()->properties.SetColor("_Color", color);
}
