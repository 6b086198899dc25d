/*
 * Holds the bodies of small, independent scene behaviours: some end their object on a condition,
 * others move, spin or break it. Wobble is the involved one: each frame it lets the old slosh
 * fade, writes it to the material, and then gathers new motion for the next frame.
 */
#include "presentation/effects/ObjectEffects.h"

#include <algorithm>

#include "core/util/Tags.h"
#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/colliders/Collider.h"
#include "level/board/AutoDestroyGameplaySceneObjects.h"

REGISTER_COMPONENT(AntiRotator);

REGISTER_COMPONENT(AutodestroyFx);

void AutodestroyFx::Update() {
    const auto isPlaying = [](const ParticleSystem* system) { return system->IsPlaying(ParticleSystem::Alone); };
    // The list already holds the systems of the children, so each is asked for itself alone. With
    // an empty list none_of is true, and the object goes at the first Update.
    if (std::ranges::none_of(allSystems, isPlaying)) Owner().Destroy();
}

REGISTER_COMPONENT(DestroyOnRelease);

void DestroyOnRelease::Awake() {
    if (!DEBUG_BUILD) Owner().Destroy();
}

REGISTER_COMPONENT(Drift);

void Drift::Update() {
    Vec3 place = Owner().LocalPosition();
    place.x += _speed * Clock::Delta();
    // The overshoot is dropped: with a half way of 1, a step from 0.99 to 1.01 lands on exactly
    // -1.
    if (place.x > _halfWay) place.x = -_halfWay;
    Owner().SetLocalPosition(place);
}

REGISTER_COMPONENT(DestroyOwnerInCertainTime);

void DestroyOwnerInCertainTime::Start() {
    AutoDestroyGameplaySceneObjects::Instance().Add(Owner());
    _timer = _timeAlive;
}

void DestroyOwnerInCertainTime::Update() {
    _timer -= Clock::Delta();
    if (_timer > 0) return;
    // Taken off the list before it's destroyed, so that the list isn't left with an object that
    // has ended.
    AutoDestroyGameplaySceneObjects::Instance().Remove(Owner());
    Owner().Destroy();
}

REGISTER_COMPONENT(Rotation);

void Rotation::Awake() {
    _rigidbody = Owner().GetComponent<RigidBody>();
    _meshRenderer = Owner().GetComponent<MeshRenderer>();
}

void Rotation::FixedUpdate() {
    static constexpr std::pair<std::string_view, Vec3> kAxes[] = {
        {"UpArrow", {1, 0, 0}}, {"DownArrow", {-1, 0, 0}}, {"LeftArrow", {0, 0, 1}}, {"RightArrow", {0, 0, -1}}};
    for (const auto& [key, axis] : kAxes)
        if (Input::IsKeyHeld(key)) _rigidbody->SetAngularVelocity(axis * (_speed * float(Clock::Now())));
    const Color color = _rigidbody->IsSleeping() ? Color{1, 0, 0} : Color{0, 1, 0};
    _meshRenderer->SharedMaterial()->properties.SetColor("_Color", color);
}

REGISTER_COMPONENT(Wobble);

void Wobble::Start() { material = &Owner().GetComponent<Drawable>()->OwnMaterial(); }

// Sets the amounts instead of adding to them, so quick repeats don't pile up.
void Wobble::TriggerWobble() {
    wobbleAmountToAddX = wobbleAmountToAddZ = 0.3f;
    wobbleWaveAmountToAddX = wobbleWaveAmountToAddZ = 0.05f;
}

void Wobble::Update() {
    static const ShaderProperty WobbleX = "_WobbleX", WobbleZ = "_WobbleZ";
    static const ShaderProperty WobbleWaveAmplitudeX = "_WobbleWaveAmplitudeX",
                                WobbleWaveAmplitudeZ = "_WobbleWaveAmplitudeZ";
    const float seconds = Clock::Delta();
    // TakeMotion divides by this time, so a zero must not get through.
    if (seconds <= 0) return;  // the game stands still

    time += seconds;
    for (float* amount : {&wobbleAmountToAddX, &wobbleAmountToAddZ, &wobbleWaveAmountToAddX, &wobbleWaveAmountToAddZ})
        *amount = Lerp(*amount, 0.f, seconds * Recovery);
    const float swing = std::sin(2 * kPi * WobbleSpeed * time);
    material->properties.SetFloat(WobbleX, wobbleAmountToAddX * swing);
    material->properties.SetFloat(WobbleZ, wobbleAmountToAddZ * swing);
    material->properties.SetFloat(WobbleWaveAmplitudeX, wobbleWaveAmountToAddX);
    material->properties.SetFloat(WobbleWaveAmplitudeZ, wobbleWaveAmountToAddZ);
    TakeMotion(seconds);
}

void Wobble::TakeMotion(float seconds) {
    const Vec3 position = Owner().Position(), rotation = EulerAngles(Owner().Rotation());
    // Old place minus new, so this points against the movement and the liquid lags behind.
    velocity = (lastPos - position) / seconds;
    angularVelocity = rotation - lastRot;
    // Limits the push of one frame, not the sum. With MaxWobble 0.03 a motion of 0.5 adds 0.015,
    // and any motion of 1 or more adds 0.03.
    const auto limited = [this](float motion) { return std::clamp(motion * MaxWobble, -MaxWobble, MaxWobble); };
    wobbleAmountToAddX += limited(angularVelocity.z * 0.2f + velocity.x);
    wobbleAmountToAddZ += limited(velocity.z + angularVelocity.x * 0.2f);
    lastPos = position;
    lastRot = rotation;
}

REGISTER_COMPONENT(rotateObject);

REGISTER_COMPONENT(woodBoxExplode);

void woodBoxExplode::OnTriggerEnter(Collider& other) {
    if (other.Owner().Tag() != Tags::PLAYER) return;
    Instantiate(*brokenBox, nullptr).SetPlace(Owner().Position(), kNoRotation);
    Owner().Destroy();
}
