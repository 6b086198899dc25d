#pragma once
#include "economy/rewards/flights/EarnedFlights.h"

namespace MBTweens {
class MBTweenBase;
}

// Lets something that the player earned fly to an icon of the same screen.
class RewardsAnimationInsideScreen : public Component {
public:
    // With a sprite in place of the icon's own.
    void SpawnEarnedRewards(int count, const Vec2& screenStartPosition, RectTransform& destinationIcon,
                            std::function<void()> onAllAnimationFinished,
                            std::function<void()> onEachAnimationFinished = {}, Sprite* sprite = nullptr);

    FIELDS(_flyTime, _delayBetweenElements, _spawnPositionOffset, _maxElements, _flyingTemplate, _arrivedAnimation)

protected:
    void OnDisable() override { _flyingRewards.End(); }

private:
    float _flyTime = 0.8f, _delayBetweenElements = 0.05f;
    float _spawnPositionOffset = 60;
    int _maxElements = 10;
    Link<FlyingToTargetUIElement> _flyingTemplate;
    Link<MBTweens::MBTweenBase> _arrivedAnimation;
    EarnedFlights _flyingRewards;
};
