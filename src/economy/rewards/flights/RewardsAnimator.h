#pragma once
#include "economy/rewards/flights/AnimatedReward.h"

class CoinsPanel;
class LivesPanel;
namespace MBTweens {
class MBTweenAnimationAbstract;
}

// Shows on a screen what the player was given, each reward flying to the counter that it belongs to.
class RewardsAnimator : public Component {
public:
    // The callback comes when all have landed, and the coins with them.
    void AnimateItems(const std::vector<RewardDefinition>& rewards, std::function<void()> onFinished);
    void NotifyLivesPanel(bool notify, bool updateTimer);  // lives are counted when they land

    FIELDS(_template, _coinsPanel, _livesPanel, _coinsTarget, _livesTarget, _boostersTarget)

private:
    bool IsCoinsPanelVisible() const;
    std::optional<Vec3> DestinationOf(ERewardType type) const;

    Link<AnimatedReward> _template;
    Link<CoinsPanel> _coinsPanel;
    Link<LivesPanel> _livesPanel;
    Link<SceneObject> _coinsTarget, _livesTarget, _boostersTarget;
};

// The same with all else darkened behind it.
class RewardGiverWithBlackCurtain {
public:
    RewardGiverWithBlackCurtain(RewardsAnimator& purchaseAnimator, MBTweens::MBTweenAnimationAbstract& blackCurtain)
        : _purchaseAnimator(purchaseAnimator), _blackCurtain(blackCurtain) {}

    void AnimateRewards(const std::vector<RewardDefinition>& rewards, std::function<void()> onFinished);
    void ShowFade(bool fadeIn);

private:
    RewardsAnimator& _purchaseAnimator;
    MBTweens::MBTweenAnimationAbstract& _blackCurtain;
    bool _fadeState = false;
};
