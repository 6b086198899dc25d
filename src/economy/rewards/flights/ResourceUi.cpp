/*
 * Lets a picture burst out in a random direction and then fly in a bend to the object that it was
 * sent to. SpawnResource makes it a child of that object and starts Run, which works in local
 * coordinates, so that the target is zero throughout. On arrival Run calls the callbacks and then
 * destroys the object.
 */
#include "economy/rewards/flights/ResourceUi.h"

#include "core/services/ServiceLocator.h"
#include "engine/base/Random.h"
#include "engine/ui/graphics/Picture.h"
#include "presentation/animation/curves/Bezier.h"
#include "presentation/audio/HapticManager.h"

REGISTER_COMPONENT(ResourceUi);

void ResourceUi::SpawnResource(Sprite& sprite, SceneObject& finish, float flyDelay, int resourcesToCarry,
                               float scaleMultiplier, std::function<void()> onFinish,
                               std::function<void(ResourceUi&)> onFinishResource) {
    _resourceAmount = resourcesToCarry;
    icon->sprite = sprite;
    // This has to come before Run, which reads the local position as its start. Keeping the world
    // position prevents a jump on the screen.
    Owner().SetParent(&finish, Keep::World);
    const float scale = Random::Range(minMaxScale.x, minMaxScale.y) * scaleMultiplier;
    Run(flyDelay, scale, std::move(onFinish), std::move(onFinishResource));
}

Routine ResourceUi::Run(float flyDelay, float scale, std::function<void()> onFinish,
                        std::function<void(ResourceUi&)> onFinishResource) {
    constexpr float kGrownAt = 0.2f;
    const float angle = Random::Range(0.f, 2 * glm::pi<float>());
    const Vec3 from = Owner().LocalPosition(),
               burst = from + Vec3(-std::sin(angle), std::cos(angle), 0) *
                                  Random::Range(minMaxInitialDistance.x, minMaxInitialDistance.y);
    for (const double start = Clock::Now(); Clock::Now() - start < initialMovementTime; co_await NextFrame()) {
        // The curve's value is not clamped for the position, so a curve that goes beyond 1
        // overshoots the burst point and comes back.
        const float share = initialMovementCurve.Evaluate(float(Clock::Now() - start) / initialMovementTime);
        Owner().SetLocalPosition(LerpUnclamped(from, burst, share));
        // Full size is reached at a fifth of the way: a share of 0.1 gives half the scale.
        Owner().SetLocalScale(Vec3(scale * std::clamp(share / kGrownAt, 0.f, 1.f)));
    }

    // As the target is zero, scaling the burst point gives a point on the straight line between
    // the two.
    const Vec3 middle = burst * Random::Range(0.1f, 0.9f);
    // At a right angle to that line. A middle of zero length has no direction to normalize, so the
    // x axis stands in.
    const Vec3 aside = glm::length(middle) > 0 ? glm::normalize(Vec3(middle.y, -middle.x, 0)) : Vec3(1, 0, 0);
    const Vec3 bend = middle + aside * Random::Range(-maxOffsetDeviation, maxOffsetDeviation);
    // The delay is not waited for but stretches the flight: 0.6 s with a delay of 0.2 takes 0.8 s.
    const float time = flyTime + flyDelay;
    for (const double start = Clock::Now(); Clock::Now() - start < time; co_await NextFrame()) {
        const float share = movementCurve.Evaluate(float(Clock::Now() - start) / time);
        Owner().SetLocalPosition(Bezier::GetPoint(burst, bend, Vec3(0), share));
        Owner().SetLocalScale(Vec3(scale * sizeOverTime.Evaluate(share)));
    }
    // The last frame of the loop falls short of the end, so the target is set exactly.
    Owner().SetLocalPosition(Vec3(0));
    if (auto* haptics = ServiceLocator::GetService<HapticManager>())
        haptics->ApplyHaptic(HapticManager::HapticDuration::UICounter);
    // Called while the object still exists, so the receiver can read ResourceAmount.
    if (onFinishResource) onFinishResource(*this);
    if (onFinish) onFinish();
    Owner().Destroy();
}
