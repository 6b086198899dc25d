#pragma once
#include <functional>

#include "pieces/layers/definitions/PieceLayerTypes.h"
#include "presentation/animation/flights/TransformAnimationData.h"

class Piece;
class TransformAnimator;

// Carries a piece from the board into the interface: to its goal, or into the orb. Whoever wants the piece to live on
// takes it out before the call at the end returns.
class GoalProjectile : public Component {
public:
    // The destination is within its parent. Without data it flies as its template says.
    void Init(const Vec3& destination, ::Piece& piece, const ITransformAnimationData* animationData,
              std::function<void()> onAnimationDone);

    const Ref<::Piece>& Piece() const { return _piece; }

    FIELDS(_defaultAnimation, _animator)

protected:
    void OnDestroy() override;

private:
    Link<ITransformAnimationData> _defaultAnimation;
    Link<TransformAnimator> _animator;
    Ref<::Piece> _piece;
};

// How pieces of one kind fly to their goal.
struct AnimationByLayer {
    PieceLayerTypes Type = PieceLayerTypes::Merge;
    Link<ITransformAnimationData> AnimationData;
    FIELDS(Type, AnimationData)
};
