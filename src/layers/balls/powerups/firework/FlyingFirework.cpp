/*
 * Turns, dresses and bursts a rocket picture whose position is set by its owner; gradual turning
 * goes through the same method as turning at once.
 */
#include "layers/balls/powerups/firework/FlyingFirework.h"

#include "engine/render/Material.h"
#include "presentation/animation/AnimatorWrapper.h"

REGISTER_COMPONENT(FlyingFirework);

void FlyingFirework::TakeOff() { _animatorWrapper->PlayAnimation("TakeOff"); }

void FlyingFirework::SetMainTexture(Texture* texture) {
    static const ShaderProperty MainTex = "_MainTex";
    _mainRenderer->Properties().SetTexture(MainTex, texture);
}

// It is a picture, so it turns only as the camera sees it.
void FlyingFirework::PointTo(const Vec3& way) {
    // The picture's up follows the way: (1, 0) gives atan2(-1, 0), so -90 degrees. Without a way
    // in the plane the last rotation stays.
    if (way.x != 0 || way.y != 0) Owner().SetRotation(Euler(0, 0, glm::degrees(std::atan2(-way.x, way.y))));
}

void FlyingFirework::TurnTo(const Vec3& movement, float deltaTime) {
    const Vec3 way(movement.x, movement.y, 0);
    const float length = glm::length(way);
    // With a speed of 2 and a frame of 0.02 s, up moves 4% towards the new direction.
    if (length > 0) PointTo(Lerp(Owner().Up(), way / length, deltaTime * _rotationSpeed));
}

void FlyingFirework::Burst(const Vec3& position) { Instantiate(*_burstFX, position, kNoRotation); }
