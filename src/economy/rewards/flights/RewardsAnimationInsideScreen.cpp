/*
 * Passes the settings of this component on to EarnedFlights and plays an animation at each
 * arrival. When the component is disabled, its flights are ended and the callbacks waiting for all
 * of them are called then.
 */
#include "economy/rewards/flights/RewardsAnimationInsideScreen.h"

#include "engine/ui/RectTransform.h"
#include "presentation/tweens/MBTweenBase.h"

REGISTER_COMPONENT(RewardsAnimationInsideScreen);

void RewardsAnimationInsideScreen::SpawnEarnedRewards(int count, const Vec2& screenStartPosition,
                                                      RectTransform& destinationIcon,
                                                      std::function<void()> onAllAnimationFinished,
                                                      std::function<void()> onEachAnimationFinished, Sprite* sprite) {
    // Holding this is possible because the flights belong to this component. The arrival animation
    // may be left unset, but the template may not.
    const auto arrived = [this, onEach = std::move(onEachAnimationFinished)] {
        if (_arrivedAnimation) _arrivedAnimation->SetEndState(0, _arrivedAnimation->duration);
        if (onEach) onEach();
    };
    // A count of 0 or less sends nothing and calls onAllAnimationFinished at once.
    _flyingRewards.Send(count,
                        {.icon = *_flyingTemplate,
                         .target = destinationIcon,
                         .from = screenStartPosition,
                         .spread = _spawnPositionOffset,
                         .mostIcons = _maxElements,
                         .flyTime = _flyTime,
                         .delayBetween = _delayBetweenElements,
                         .sprite = sprite},
                        arrived, std::move(onAllAnimationFinished));
}
