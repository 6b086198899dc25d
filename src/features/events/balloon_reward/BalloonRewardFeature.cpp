#include "features/events/balloon_reward/BalloonRewardFeature.h"

#include "city/CityController.h"
#include "city/grid/City.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Events.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/rewards/RewardsSystem.h"
#include "features/events/EventsDebug.h"
#include "features/events/balloon_reward/BalloonReward.h"
#include "game/player/PlayerDataSystem.h"
#include "services/ads/AdTypes.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(BalloonRewardFeature);

using Tamber::Data::Remote::Config::Model::RCM_BalloonReward;

namespace {
TransactionInfo InfoOf(Tracking::TransactionPlacement placement) {
    return {.location = TransactionLocation::Balloon,
            .placement = placement,
            .subPlacement = Tracking::TransactionSubPlacement::from_meta};
}
}  // namespace

std::shared_ptr<JsonComposedPersistentData> BalloonRewardFeature::CreateData() const {
    return std::make_shared<BalloonRewardData>();
}

std::unique_ptr<DebugPanels::FeatureDebug> BalloonRewardFeature::CreateDebug() {
    return std::make_unique<DebugPanels::BalloonFeatureDebug>(*this);
}

// --- on and off

void BalloonRewardFeature::Enable() {
    const auto* settings = _remoteSettingsSystem->GetConfigModel<RCM_BalloonReward>();
    if (!settings) throw std::runtime_error("the balloons aren't configured");
    Data().SetSettings(settings->SpawnDelay());
    Disposables += CityController::OnLoaded().Subscribe([this](CityController& city) { OnCityLoaded(city); });
    Disposables += UiSystem::WhenActivated<MainScreen>([this](MainScreen& mainScreen) { _mainScreen = mainScreen; });
}

void BalloonRewardFeature::Disable() {
    _cityEvents.Clear();
    if (_balloon) _balloon->Owner().Destroy();
    _balloon = nullptr;
    _controller = nullptr;
}

// --- in the city

void BalloonRewardFeature::OnCityLoaded(CityController& controller) {
    _controller = controller;
    _cityEvents.Clear();
    _cityEvents += controller.ModeReactive().Subscribe([this](CityMode mode) {
        _cityIdleState = mode == CityMode::Idle;
        UpdateBalloonVisibility();
    });
    _cityEvents += controller.IsOnLevelUpReactive().Subscribe([this](bool isOn) {
        _cityLevelUpState = !isOn;
        UpdateBalloonVisibility();
    });
}

void BalloonRewardFeature::UpdateBalloonVisibility() {
    if (_balloon) _balloon->UpdateBalloonVisibility(_cityIdleState && _cityLevelUpState);
}

void BalloonRewardFeature::Update() {
    const bool isChestOpen = !_chestRewards.empty();
    if (_controller && _mainScreen && !_balloon && !isChestOpen && IsRightLevel() && Data().CanSpawn()) SpawnBalloon();
}

void BalloonRewardFeature::SpawnBalloon() {
    if (!_controller) return;
    if (!Data().CurrentBalloon()) Data().FillRewards(*_playerDataSystem, *_remoteSettingsSystem);
    if (_balloon) _balloon->Owner().Destroy();
    _balloon =
        Instantiate(*_balloonTemplate.Load()->Original().GetComponent<BalloonReward>(), &_controller->City().Owner());
    _balloon->Init(Data(), [this] { OpenRewardsPopup(); });
    UpdateBalloonVisibility();
}

void BalloonRewardFeature::SpawnNewBalloon() {
    Data().CreateBalloon(*_playerDataSystem, *_remoteSettingsSystem);
    SpawnBalloon();
}

// --- its chest

// The first one is the player's before he sees it, others as soon as he has watched their video.
void BalloonRewardFeature::OpenRewardsPopup() {
    if (_mainScreen) _mainScreen->HideAllButtons();
    UiSystem::SetTouchesAvailability(true);
    const bool isFirst = Data().CollectedBalloons() <= 0;
    _chestRewards = Data().Rewards();
    DestroyBalloon(kDestroyBalloonDelay);
    if (isFirst) GiveRewards();
    _chestScreen = ChestUtils::OpenChest(
        ChestType::Balloon, _chestRewards, [this] { OnChestGone(); },
        [this](int multiplier) { ModifyCoinsReward(multiplier); }, kBgAlpha);
    if (!isFirst && _chestScreen)
        _chestScreen->SetupOpenByRV(
            RvType::BalloonChest, [this] { GiveRewards(); }, [this] { CloseChestScreen(); });
}

void BalloonRewardFeature::GiveRewards() {
    using enum Tracking::TransactionPlacement;
    _rewardsSystem->AddRewards(Data().Rewards(), InfoOf(Data().CollectedBalloons() > 0 ? balloons_rv : balloons));
    Data().CollectBalloon();
    Data().ResetRewards();
}

// What it held is paid as it was rolled: here comes the rest.
void BalloonRewardFeature::ModifyCoinsReward(int multiplier) {
    std::vector<RewardDefinition> shown = _chestRewards;
    for (RewardDefinition& reward : shown) {
        if (reward.Type != ERewardType::Coins) continue;
        _rewardsSystem->AddReward({ERewardType::Coins, reward.Amount * (multiplier - 1)},
                                  InfoOf(Tracking::TransactionPlacement::balloons_rv));
        reward.Amount *= multiplier;
    }
    if (_chestScreen) _chestScreen->ModifyRewards(std::move(shown));
}

void BalloonRewardFeature::OnChestGone() {
    _chestRewards.clear();
    if (_mainScreen) _mainScreen->ShowAllButtons();
}

void BalloonRewardFeature::CloseChestScreen() {
    Data().ResetRewards();
    OnChestGone();
}

void BalloonRewardFeature::DestroyBalloon(int delay) {
    if (_balloon) CallAfter(*_balloon, delay, [balloon = _balloon] { balloon->Owner().Destroy(); });
    _balloon = nullptr;
    Data().ResetBalloon();
}
