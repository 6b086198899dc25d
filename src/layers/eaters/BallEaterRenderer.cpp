#include "layers/eaters/BallEaterRenderer.h"

#include "pieces/looks/PiecesSkinData.h"
#include "presentation/animation/flights/AnimationFactory.h"
#include "presentation/animation/flights/ITransformAnimation.h"
#include "presentation/animation/flights/TransformAnimationData.h"

void BallEaterRenderer::ShowFollowing(std::span<const PieceValue> balls) {
    static const ShaderProperty kNumber = "_Number";
    for (std::size_t i = 0; i < _following.size(); ++i) {
        _following[i]->Owner().SetActive(i < balls.size());
        if (i >= balls.size()) continue;
        SetPieceProperties(_piecesRenderData->GetRenderData(balls[i]).MaterialProperties(), _following[i].Get());
        _following[i]->Properties().SetFloat(kNumber, NO_NUMBER_INDEX);
    }
}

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
