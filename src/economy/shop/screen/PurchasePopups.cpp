#include "economy/shop/screen/PurchasePopups.h"

#include "core/services/ServiceLocator.h"
#include "economy/chests/ChestRewardItemUI.h"
#include "economy/rewards/IconRewardsData.h"
#include "engine/animation/Animator.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(ShopPurchaseLoading);
REGISTER_COMPONENT(ShopPurchaseSuccessPopup);
REGISTER_COMPONENT(ShopPurchaseFailPopup);

namespace {
constexpr std::string_view kWaitingSound = "spinner_loop";
}

void ShopPurchaseLoading::OnInitCanvas() { SoundsSystem::PlayLooped(kWaitingSound); }
void ShopPurchaseLoading::OnRemove() { SoundsSystem::StopLooped(kWaitingSound); }

void ShopPurchaseSuccessPopup::Init(TransactionLocation location, SharedProduct product,
                                    std::function<void()> onRemoved) {
    Init(std::move(onRemoved));
    _location = location;
    _product = std::move(product);
    InitUi();
}

void ShopPurchaseSuccessPopup::InitUi() {
    _animator->Owner().SetLocalScale(Vec3(0));
    _animator->Owner().SetActive(true);
    _animator->SetFlag("Visible", true);
    AddRewards();
}

// A card for each, in two rows if there are many.
void ShopPurchaseSuccessPopup::AddRewards() {
    constexpr float kRoom = 960, kColumn = 288;
    const auto& icons = ServiceLocator::GetService<GameSettings>()->GameData().IconRewardsData();
    const std::size_t count = _product->Rewards().size();
    const bool hasTwoRows = count > 3;
    _rewardsRoot->sizeDelta.x = kColumn * float(hasTwoRows ? (count + 1) / 2 : count);
    _rewardsRoot->Owner().SetLocalScale(Vec3(std::min(hasTwoRows ? 1 : 1.5f, kRoom / _rewardsRoot->sizeDelta.x)));
    for (const RewardDefinition& reward : _product->Rewards()) {
        const IconRewardData* icon = icons.GetIconRewardByType(reward.Type);
        if (!icon) continue;
        auto& card = Instantiate(*_rewardTemplate, &_rewardsRoot->Owner());
        card.SetupReward(reward, *icon, Vec3(0), {});
        card.UpdateRarity(ChestRewardRarity::RarityCard::Gold);
    }
}

// They fly out of the gift, one after the other.
void ShopPurchaseSuccessPopup::PopRewards() const {
    constexpr float kGiftOpens = 0.56f, kBetween = 0.07f, kGrowing = 0.35f;
    float delay = kGiftOpens;
    for (const auto& card : _rewardsRoot->Owner().Children()) {
        card->SetLocalScale(Vec3(0));
        Tween::ScaleTo(*card, Vec3(1), kGrowing).With(Ease::OutBack).After(delay);
        delay += kBetween;
    }
}

// It may have waited for its turn until now.
void ShopPurchaseSuccessPopup::OnShow() {
    _animator->Rebind();
    _animator->SetFlag("Visible", true);
    PopRewards();
}

void ShopPurchaseFailPopup::Init(std::string_view failReason, std::function<void()> onClose) {
    Init(std::move(onClose));
    _description->SetText(failReason.empty() ? "ID_SHOP_UNKNOWN_ISSUE" : failReason);
}
