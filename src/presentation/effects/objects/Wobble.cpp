/*
 * Turns the motion of its owner into four shader values, two for tilt and two for wave height.
 * Update first lets the stored amounts fade and hands them to the material, and then TakeMotion
 * adds what the owner did since the last frame. So a movement shows one frame after it was
 * measured.
 */
#include "presentation/effects/objects/Wobble.h"

#include <algorithm>

REGISTER_COMPONENT(Wobble);

void Wobble::Start() { material = &Owner().GetComponent<Drawable>()->OwnMaterial(); }

// Sets the amounts instead of adding to them, so repeated calls don't pile up.
void Wobble::TriggerWobble() {
    wobbleAmountToAddX = wobbleAmountToAddZ = 0.3f;
    wobbleWaveAmountToAddX = wobbleWaveAmountToAddZ = 0.05f;
}

void Wobble::Update() {
    static const ShaderProperty WobbleX = "_WobbleX", WobbleZ = "_WobbleZ";
    static const ShaderProperty WobbleWaveAmplitudeX = "_WobbleWaveAmplitudeX",
                                WobbleWaveAmplitudeZ = "_WobbleWaveAmplitudeZ";
    const float seconds = Clock::Delta();
    if (seconds <= 0) return;  // the game stands still

    time += seconds;
    // With Recovery at 1, a frame of 0.02 seconds takes away 2 percent of each amount.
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
    velocity = (lastPos - position) / seconds;
    angularVelocity = rotation - lastRot;
    // At a MaxWobble of 0.03, a motion of 0.5 adds 0.015, and anything from 1 up adds 0.03.
    // MaxWobble must not be negative, since std::clamp needs its lower bound first.
    const auto limited = [this](float motion) { return std::clamp(motion * MaxWobble, -MaxWobble, MaxWobble); };
    wobbleAmountToAddX += limited(angularVelocity.z * 0.2f + velocity.x);
    wobbleAmountToAddZ += limited(velocity.z + angularVelocity.x * 0.2f);
    lastPos = position;
    lastRot = rotation;
}
