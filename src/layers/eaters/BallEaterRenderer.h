#pragma once
#include <functional>
#include <span>

#include "engine/tasks/Routine.h"
#include "pieces/PieceValue.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

class ITransformAnimationData;
class PieceRenderer;
class PiecesRenderData;
enum class UIType;

// How an eater shows what it wants, and how it swallows.
class BallEaterRenderer : public PieceLayerRenderer {
public:
    using Callback = std::function<void()>;

    virtual void InitForUi(UIType type) {}
    virtual void ResetFromUi() {}
    virtual void OnDamaged(int currentHealth) {}
    virtual void Init(PieceRenderer& pieceRenderer, const PieceValue& pieceValue, int health) {}
    virtual void DestroyEffect() {}
    virtual void EatBall(SceneObject& ball, Callback onEaten) = 0;
    virtual void UpdateBallToEat(const PieceValue& value) = 0;
    void ShowFollowing(std::span<const PieceValue> balls);  // which it will want after that one, as far as they fit

    FIELDS_OF(PieceLayerRenderer, _piecesRenderData, _following)

protected:
    // The ball pops out of its merge and flies there. Told also when it went away meanwhile.
    Routine PullIn(Ref<SceneObject> ball, Link<SceneObject> destination, Link<ITransformAnimationData> animationData,
                   Callback onArrival);

    Link<PiecesRenderData> _piecesRenderData;

private:
    std::vector<Link<::Drawable>> _following;  // too small for a number: their colours tell
};
