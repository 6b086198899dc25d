#include "services/ads/NoAdsScreen.h"

#include "core/services/ServiceLocator.h"
#include "economy/rewards/RewardDefinition.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Label.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "services/ads/AdsSystem.h"

using Corvex::AdsSystem;

REGISTER_COMPONENT(NoAdsScreen);
REGISTER_COMPONENT(NoAdsTooltip);

void NoAdsScreen::Init(const ProductPackageDefinition& product, std::function<void()> onBuy,
                       std::function<void()> onCancel) {
    _buyButton->Init(std::move(onBuy));
    _cancelButton->Init(std::move(onCancel));
    _buyLbl->SetText(product.GetLocalizedProductPrice());
    const std::pair<ERewardType, Link<Label>> places[] = {{ERewardType::Coins, _coinsAmountLbl},
                                                          {ERewardType::InfiniteLives, _livesAmountLbl},
                                                          {ERewardType::PreLevelBoosterDynamite, _dynamiteAmountLbl},
                                                          {ERewardType::PreLevelBoosterFirework, _fireworkAmountLbl},
                                                          {ERewardType::PreLevelBoosterStar, _starkAmountLbl}};
    for (const RewardDefinition& reward : product.Rewards())
        for (const auto& [type, label] : places)
            if (type == reward.Type) label->SetText(RewardDefinition::GetStringAmount(reward));
}

bool NoAdsTooltip::IsWanted() {
    const auto& progression = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    return ServiceLocator::GetService<AdsSystem>()->CanShowInterstitial() && progression.CurrentLevel() > 1;
}

void NoAdsTooltip::Awake() {
    auto& ads = *ServiceLocator::GetService<AdsSystem>();
    _button->Init([&ads] { ads.ShowNoAds(); });
    _disposable = ads.CanShowInterstitialFlag().Subscribe([this] {
        if (!IsWanted()) Owner().SetActive(false);
    });
}

void NoAdsTooltip::TryShowTooltip() {
    _isAboutToShow = IsWanted();
    Owner().SetActive(_isAboutToShow);
}

// An animator keeps what it is told only while its object is active.
void NoAdsTooltip::Update() {
    if (std::exchange(_isAboutToShow, false)) _animator->SetFlag("visible", true);
}

void NoAdsTooltip::SetInteractable(bool interactable) { _button->SetInteractable(interactable); }
