#include "layers/eaters/BallEaterRenderer.h"

#include "presentation/animation/flights/AnimationFactory.h"
#include "presentation/animation/flights/ITransformAnimation.h"
#include "presentation/animation/flights/TransformAnimationData.h"

Routine BallEaterRenderer::PullIn(Ref<SceneObject> ball, Link<SceneObject> destination,
                                  Link<ITransformAnimationData> animationData, Callback onArrival) {
    constexpr double kUntilItIsGrown = 0.3;
    co_await Seconds(kUntilItIsGrown);
    const auto flight = AnimationFactory::CreateAnimation(animationData.Get());
    if (ball && flight) {
        const Vec3 place = destination->Position();
        const SceneObject* parent = ball->Parent();
        flight->Init(*ball, *ball, parent ? Vec3(parent->WorldToLocal() * Vec4(place, 1)) : place, 0, {});
    }
    while (ball && flight && !flight->IsFinished()) {
        flight->Update();
        co_await NextFrame();
    }
    onArrival();
}
