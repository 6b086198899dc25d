#include "economy/chests/ChestRewardsReciever.h"

#include "core/services/ServiceLocator.h"
#include "economy/rewards/IconRewardsData.h"
#include "engine/animation/Animator.h"
#include "engine/tasks/Routine.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Picture.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "presentation/animation/flights/BezierPathAnimationCreator.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(ChestRewardIcon);
REGISTER_ASSET(ChestRewardIconSettings);
REGISTER_COMPONENT(ChestRewardsReciever);

void ChestRewardIcon::PlayFlyAnimation() { animator->SetTrigger("Fly"); }

Subject<ChestRewardsReciever::ChestRewardsRecieverList>& ChestRewardsReciever::OnRewardsReceiver() {
    static Subject<ChestRewardsRecieverList> announced;
    return announced;
}
Subject<ChestRewardsReciever::ImageNType>& ChestRewardsReciever::OnRewardReceiver() {
    static Subject<ImageNType> announced;
    return announced;
}
Subject<>& ChestRewardsReciever::OnRewardAnimFinishes() {
    static Subject<> finished;
    return finished;
}

// From the moment on that its screen is the active one.
void ChestRewardsReciever::OnEnable() {
    const UiScreen* screen = Owner().GetComponentInParents<UiScreen>();
    if (!screen) return Listen();
    _activated = UiSystem::OnScreenActivated().Subscribe([this, screen](const UiScreen* activated) {
        if (activated == screen) Listen();
    });
}

void ChestRewardsReciever::OnDisable() {
    for (Subscription* subscription : {&_activated, &_announced, &_oneAnnounced}) subscription->End();
}

void ChestRewardsReciever::Listen() {
    _announced = OnRewardsReceiver().Subscribe([this](const auto& rewards) { AnimateRewards(rewards); });
    _oneAnnounced = OnRewardReceiver().Subscribe(
        [this](const ImageNType& reward) { Animate(reward, 1, 0, [] { OnRewardAnimFinishes().Emit(); }); });
}

void ChestRewardsReciever::AnimateRewards(const ChestRewardsRecieverList& rewards) {
    const auto isAccepted = [this](const ImageNType& reward) { return Accepts(reward.RewardType); };
    const auto left = std::make_shared<std::ptrdiff_t>(std::ranges::count_if(rewards.RewardList, isAccepted));
    int number = 0;
    for (const ImageNType& reward : rewards.RewardList)
        if (isAccepted(reward))
            Animate(reward, ++number, rewards.FlyDelay, [left] {
                if (--*left == 0) OnRewardAnimFinishes().Emit();
            });
}

bool ChestRewardsReciever::Accepts(ERewardType type) const {
    return std::ranges::find(_acceptedRewards, type) != _acceptedRewards.end();
}

void ChestRewardsReciever::Animate(const ImageNType& reward, int number, float delay, std::function<void()> onArrived) {
    if (!Accepts(reward.RewardType)) return;
    ChestRewardIcon& icon = MakeIcon(reward);
    const float wait = settings->flyDelay + delay + settings->rewardDelay * float(number);
    CallAfter(*this, wait, [this, flying = Ref(icon), onArrived = std::move(onArrived)] {
        if (!flying) return;
        flying->PlayFlyAnimation();
        _flyAnimationCreator->StartBezierPathAnimation(flying->Owner(), Owner().Position()).Then([=] {
            SoundsSystem::Play("item_add_to_start_button");
            flying->Owner().Destroy();
            onArrived();
        });
    });
}

ChestRewardIcon& ChestRewardsReciever::MakeIcon(const ImageNType& reward) const {
    ChestRewardIcon& icon = Instantiate(*settings->rewardTemplate, &Owner());
    icon.Owner().SetActive(true);
    icon.Owner().SetPosition(reward.Image ? reward.Image->Owner().Position() : reward.Position);
    if (reward.Image) {
        icon.Icon().sprite = reward.Image->sprite;
        RectTransform::Of(icon.Icon().Owner()).SetSize(RectTransform::Of(reward.Image->Owner()).Size());
    } else {
        const GameData& gameData = ServiceLocator::GetService<GameSettings>()->GameData();
        icon.Icon().sprite = gameData.IconRewardsData().GetIconByType(reward.RewardType);
    }
    return icon;
}
