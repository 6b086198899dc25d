#include "city/CityController.h"
#include "city/CityMainScreenController.h"
#include "city/buildings/BuildingDefinition.h"
#include "city/buildings/BuildingSettings.h"
#include "city/buildings/pending/FrictionLessMetaFeature.h"
#include "city/screen/SpecialBuildingScreen.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/currencies/panels/CoinsPanel.h"
#include "economy/rewards/RewardsSystem.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/streams/Timers.h"
#include "features/season/PreSeasonPassRewards.h"
#include "features/season/SeasonPassConfigNRewards.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassRewards.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/SeasonPassUiController.h"
#include "features/season/reports/SeasonPassTracking.h"
#include "game/features/FeaturesSystem.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

namespace {
constexpr TransactionInfo kSeasonEnd{TransactionLocation::SeasonPass, Tracking::TransactionPlacement::vortle_pass_end,
                                     Tracking::TransactionSubPlacement::from_events};
}  // namespace

// --- rewards

SeasonPassSystem::Rewards SeasonPassSystem::GetCurrentMilestoneRewards(bool free) const {
    if (!_seasonPassConfigNRewards) {
        BreadcrumbsLogger::Log("[SeasonPassSystem] GetCurrentMilestoneRewards has not been initialized");
        return {{ERewardType::Coins, 1}};
    }
    return SeasonPassConfigNRewards::GetRewardDefs(IsSeasonPassAvailable()
                                                       ? _seasonPassConfigNRewards->GetCurrentMilestoneRewards(free)
                                                       : _preSeasonPassRewards->CurrentRewards());
}

SeasonPassSystem::Rewards SeasonPassSystem::GetMilestoneRewards(int index, bool free) const {
    return SeasonPassConfigNRewards::GetRewardDefs(IsSeasonPassAvailable()
                                                       ? _seasonPassConfigNRewards->GetMilestoneRewards(index, free)
                                                       : _preSeasonPassRewards->CurrentRewards());
}

ChestType SeasonPassSystem::GetChestType(int index, bool free) const {
    return IsSeasonPassAvailable() ? _seasonPassConfigNRewards->GetChestType(index, free)
                                   : _preSeasonPassRewards->GetChestType();
}

void SeasonPassSystem::GiveRewards(int index, bool free, Callback onRewardsGiven) {
    using enum Tracking::TransactionPlacement;
    BreadcrumbsLogger::Log("[SeasonPassSystem] GiveRewards");
    SoundsSystem::Play(SoundIds::JinglePerfect);
    _onRewardsGiven = std::move(onRewardsGiven);
    const Rewards rewards = GetMilestoneRewards(index, free);
    const ::ChestType chest = GetChestType(index, free);
    const auto given = [=, this] { OnRewardGiven(index, free); };
    TransactionInfo info{IsSeasonPassAvailable() ? TransactionLocation::SeasonPass : TransactionLocation::PreSeasonPass,
                         free ? vortle_pass : vortle_pass_premium, Tracking::TransactionSubPlacement::from_events};

    const auto building = std::ranges::find(rewards, ERewardType::SpecialBuilding, &RewardDefinition::Type);
    if (building != rewards.end()) {
        GiveBuilding(index, free, *building);
    } else if (chest != ::ChestType::None) {
        info.placement = free ? vortle_pass_chest : vortle_pass_premium_chest;
        OpenChest(chest, rewards, given);
        AddRewards(rewards, info);
    } else if (index != 0 && !rewards.empty()) {
        GiveAfterPopup(index, free, rewards.front(), info);
    } else {
        AddAnimatedRewards(rewards, info, given);
    }
    _tracking->TrackSeasonMilestoneClaimed(index, free);
}

// Where buildings wait to be placed together it joins them, and the player stays in the season's screen.
void SeasonPassSystem::GiveBuilding(int index, bool free, const RewardDefinition& building) {
    auto* waiting = ServiceLocator::GetService<FeaturesSystem>()->GetFeature<FrictionLessMetaFeature>();
    if (waiting && waiting->Enabled())
        if (const auto* shown = ShowPopupForSpecialBuildingGiven(building, [=, this] { OnRewardGiven(index, free); }))
            return waiting->AddPendingBuilding(shown->ID());
    _data->SetPaysLater(index, !free);
    _seasonPassUiController->SetSpecialRewardRd(building);
}

const BuildingDefinition* SeasonPassSystem::ShowPopupForSpecialBuildingGiven(const RewardDefinition& reward,
                                                                             Callback closeCallback) {
    const CityController* city = _cityMainScreenController ? _cityMainScreenController->CityController() : nullptr;
    const auto* building = city ? city->BuildingSettings().FindBuildingByName(reward.SpecialId) : nullptr;
    if (!building) return nullptr;
    UiSystem::ShowScreen<SpecialBuildingScreen>([&](SpecialBuildingScreen& screen) {
        ServiceLocator::GetService<HapticManager>()->ApplyHaptic(
            HapticManager::HapticDuration::SpecialBuildingUnlocked);
        screen.Init(*building, std::move(closeCallback));
    });
    return building;
}

void SeasonPassSystem::GiveAfterPopup(int index, bool free, const RewardDefinition& reward,
                                      const TransactionInfo& info) {
    _data->SetPaysLater(index, !free);
    _seasonPassUiController->ShowGiveRewardScreen(reward, [=, this](const RewardDefinition& maybeDoubled) {
        _data->OnPaid();
        AddAnimatedRewards({maybeDoubled}, info, [=, this] { OnRewardGiven(index, free); });
    });
}

void SeasonPassSystem::OnRewardGiven(int index, bool free) {
    if (_seasonPassUiController) {
        _seasonPassUiController->OnRewardGiven(index, free);
        const bool isFirst = index == 0 && free;
        if (!isFirst) _seasonPassUiController->ToggleMainScreenScrollInteraction(false);
    }
    if (const auto given = std::exchange(_onRewardsGiven, {})) given();
}

void SeasonPassSystem::AddRewards(const Rewards& rewards, const TransactionInfo& info) {
    _rewardsSystem->AddRewards(rewards, info);
}
void SeasonPassSystem::AddReward(const RewardDefinition& reward, const TransactionInfo& info) {
    _rewardsSystem->AddReward(reward, info);
}

void SeasonPassSystem::AddSafeReward(const RewardDefinition& reward, const TransactionInfo& info) {
    _data->OnBankPaid();
    AddReward(reward, info);
    _tracking->TrackSeasonSafeClaimed(reward.Amount, !_data->PremiumBought());
    BreadcrumbsLogger::Log("[SeasonPassSystem] Add Safe Rewards");
}

// They are the player's at once, together with the claim; only the show comes with the next frame.
void SeasonPassSystem::AddAnimatedRewards(const Rewards& rewards, const TransactionInfo& info, Callback onFinished) {
    AddRewards(rewards, info);
    _disposables += Timers::NextFrame([=, this] { _seasonPassUiController->AnimateRewards(rewards, onFinished); });
}

void SeasonPassSystem::OpenChest(::ChestType chestType, const Rewards& rewards, Callback onRewardGiven) {
    constexpr float kOpaque = 1;
    ChestUtils::OpenChest(chestType, rewards, std::move(onRewardGiven), /*rvMultiplier=*/{}, kOpaque);
}

// --- what wasn't claimed when the season ended

void SeasonPassSystem::AddLeftoversRewardsAfterSeasonEnds(SeasonPassRewards& leftovers, Callback rewardsFinished) {
    BreadcrumbsLogger::Log("[SeasonPassSystem] GiveLeftovers");
    SeasonPassUiController::ShowPanels(false);
    _rewardsEndFinished = std::move(rewardsFinished);
    _leftovers = &leftovers;
    _tracking->TrackRewardLeftoversClaimed(_data->RewardsMilestoneCount());
    leftovers.ClaimMilestoneRewards();
    AddAnimatedRewards(leftovers.RewardsNotClaimed(), kSeasonEnd, [this] { OpenLeftoversAfterSeasonEnds(); });
}

// The chest itself has shown its coins on their way. Whoever leaves the city is given the rest on his next visit.
void SeasonPassSystem::OpenLeftoversAfterSeasonEnds() {
    const bool hasLeft = _cityMainScreenController && !UiSystem::GetStackedUiScreen<MainScreen>();
    if (hasLeft) return;
    if (const RewardsNChest* chest = _leftovers->GetNextChest())
        return OpenChest(chest->chestType, chest->rewards, [this, rewards = chest->rewards] {
            AddRewards(rewards, kSeasonEnd);
            if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->CoinsPanel().SetActualStateImmediately();
            _leftovers->ClaimChest();
            OpenLeftoversAfterSeasonEnds();
        });
    if (_cityMainScreenController)
        if (const auto special = _leftovers->ClaimNextSpecialReward())
            return _cityMainScreenController->AddSpecialBuildingLeftoverToPlayerState(
                *special->Building(), _leftovers->SpecialRewardsNotClaimed().empty(),
                [this] { OpenLeftoversAfterSeasonEnds(); });
    SeasonPassUiController::ShowPanels(true);
    if (const auto finished = std::exchange(_rewardsEndFinished, {})) finished();
}

// --- the premium track

void SeasonPassSystem::BuyProduct(const TransactionInfo& info, const SharedProduct& product,
                                  std::function<void(const SharedProduct&)> onProductPurchased,
                                  Callback onProductFailed) {
    ShopScreen* shop = ShopScreen::OpenTill(info);
    if (!shop || !product) {
        if (onProductFailed) onProductFailed();
        return;
    }
    const auto bought = [=, this](const SharedProduct& paid) {
        if (onProductPurchased) onProductPurchased(paid);
        SoundsSystem::Play(SoundIds::JingleImpressive);
        _tracking->TrackSeasonPurchased(paid->Name());
    };
    shop->BuyProduct(info, product, bought, std::move(onProductFailed));
}

void SeasonPassSystem::OnPurchaseSeasonPassPremium() {
    BreadcrumbsLogger::Log("[SeasonPassSystem] OnPurchaseSeasonPassPremium");
    _data->OnPremiumBought();
}
void SeasonPassSystem::OnClaimedSeasonPassPremium() { _data->SetPremiumPass(_data->PremiumBought(), true); }
