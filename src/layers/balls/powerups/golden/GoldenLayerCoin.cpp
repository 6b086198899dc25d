/*
 * Flies one coin to its destination, then reports the arrival and removes the coin.
 */
#include "layers/balls/powerups/golden/GoldenLayerCoin.h"

#include "presentation/animation/flights/TransformAnimationData.h"
#include "presentation/animation/flights/TransformAnimator.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(GoldenLayerCoin);

void GoldenLayerCoin::GoToTarget(const Vec3& destination, float extraTime, std::function<void()> onArrival) {
    // Heard at the call itself, not after the extra time.
    SoundsSystem::Play(SoundIds::GoldenBall);
    _animator->StartAnimationTimeExtended(
        Owner(), destination, _goToTargetData.Get(),
        [this, onArrival = std::move(onArrival)] { DestroyAndNotify(onArrival); }, extraTime);
}

void GoldenLayerCoin::DestroyAndNotify(const std::function<void()>& onArrival) {
    SoundsSystem::Play(SoundIds::CoinAdd);
    // Reported before the object is destroyed, so nothing of the coin is used afterwards.
    onArrival();
    Owner().Destroy();
}
