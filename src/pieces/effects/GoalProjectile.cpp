/*
 * Hangs a piece under this object and lets the animator fly it to the destination. At the end it
 * calls back and then destroys its own object.
 */
#include "pieces/effects/GoalProjectile.h"

#include "pieces/Piece.h"
#include "presentation/animation/flights/TransformAnimator.h"

REGISTER_COMPONENT(GoalProjectile);

void GoalProjectile::Init(const Vec3& destination, ::Piece& piece, const ITransformAnimationData* animationData,
                          std::function<void()> onAnimationDone) {
    _piece = piece;
    SceneObject& carried = piece.Owner();
    const Vec3 scale = carried.LocalScale();
    carried.SetParent(&Owner(), Keep::Local);
    carried.SetLocalPosition(Vec3(0));
    carried.SetLocalScale(scale);
    _animator->StartAnimation(carried, destination, animationData ? animationData : _defaultAnimation.Get(),
                              [this, onAnimationDone = std::move(onAnimationDone)] {
                                  // The callback may destroy this projectile; the reference shows
                                  // that before the owner is used again.
                                  const Ref<GoalProjectile> self = this;
                                  if (onAnimationDone) onAnimationDone();
                                  if (self) Owner().Destroy();
                              });
}

void GoalProjectile::OnDestroy() {
    // Stops a flight that is still under way; the animator may already be gone.
    if (_animator) _animator->ClearAllAnimations();
}
