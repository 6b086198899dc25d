#include "economy/shop/chests/ShopChestFeature.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Products.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "core/time/GameTimeExtension.h"
#include "core/time/TimeUtils.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/panels/NotEnoughCoinsScreen.h"
#include "economy/rewards/RewardsSystem.h"
#include "economy/shop/chests/ChestShopShelf.h"
#include "economy/shop/chests/ShopChestSelectionScreen.h"
#include "economy/shop/chests/ShopChestTooltip.h"
#include "economy/shop/chests/ShopFeatureDebug.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/streams/Timers.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

using Tamber::Data::Remote::Config::Model::RCM_ShopChest;

REGISTER_ASSET(ShopChestFeature);

namespace {
void Breadcrumb(std::string_view step) { BreadcrumbsLogger::Log(fmt::format("[ShopChestFeature] {}", step)); }
}  // namespace

std::shared_ptr<JsonComposedPersistentData> ShopChestFeature::CreateData() const {
    return std::make_shared<ShopChestData>();
}

std::unique_ptr<DebugPanels::FeatureDebug> ShopChestFeature::CreateDebug() {
    return std::make_unique<DebugPanels::ShopFeatureDebug>(*this);
}

// --- on and off

void ShopChestFeature::Enable() {
    _shopShelfList.clear();
    _rcmShopChestSettings = _remoteSettingsSystem->GetConfigModel<RCM_ShopChest>();
    _purchaseSystem = ServiceLocator::GetService<Purchases::PurchaseSystem>();
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
    _rewardsSystem = ServiceLocator::GetService<RewardsSystem>();
    const bool isConfigured = _rcmShopChestSettings && _rcmShopChestSettings->Product() &&
                              _rcmShopChestSettings->FreeChest() && _rcmShopChestSettings->PremiumChest();
    _premiumChestProduct =
        isConfigured ? _promotionsSystem->GetProductByPackageId(_rcmShopChestSettings->Product()->Id()) : nullptr;
    if (!_premiumChestProduct) return Log::Error("The shop's chests aren't configured: there are none");
    _freeChestSettings.emplace(*_remoteSettingsSystem, _rcmShopChestSettings->FreeChest()->Id());
    _premiumChestSettings.emplace(*_remoteSettingsSystem, _rcmShopChestSettings->PremiumChest()->Id());

    Disposables += Data().IsFreeChestReady().Subscribe([this](bool isReady) { OnFreeChestReady(isReady); });
    Disposables += ShopScreen::OnShopOpen().Subscribe([this](ShopScreen* shop) { OnShopOpen(*shop); });
    Disposables += UiSystem::WhenActivated<MainScreen>([this](MainScreen& mainScreen) { OnMainScreen(mainScreen); });
    if (Data().GetAmountOpenedChest(ChestType::Small) == 0) ReadyToBeOpened();
    _shopShelfTemplateHandle = _shopShelfReference.LoadAsync();
    _available.Set(IsShopChestAvailable());
    GivePaidChests();
}

void ShopChestFeature::Disable() {
    _chestDisposable.End();
    _shopShelfTemplateHandle.Release();
}

// --- when there is a free chest

bool ShopChestFeature::HasSeveralADay() const { return _rcmShopChestSettings->FreeChestDailyAmount() > 1; }

std::int64_t ShopChestFeature::Now() const {
    return HasSeveralADay() ? GameTime::CurrentGameTimeTimestamp() : GameTimeExtension::CurrentLocalGameTimeTimestamp();
}

// A clock that was ahead when the last one was opened, or has been set back since, would make the next one wait for
// long.
void ShopChestFeature::KeepWithinLongestWait() {
    const std::int64_t latest = HasSeveralADay() ? GameTimeExtension::NextDayGameTimeTimestamp()
                                                 : Now() + _rcmShopChestSettings->FreeChestCooldownTimeSeconds();
    if (Data().GetNextTimeAvailabilityTimeStamp() > latest) Data().SetNextTimeAvailabilityTimeStamp(latest);
}

// Who has left some of an earlier day's chests gets all of today's.
void ShopChestFeature::BeginNewDay() {
    const std::int64_t today = GameTimeExtension::NextDayGameTimeTimestamp() - TimeUtils::SecondsInADay;
    if (HasSeveralADay() && Data().GetAmountOpenedFreeChestPerDay() > 0 &&
        Data().GetNextTimeAvailabilityTimeStamp() < today)
        Data().ResetAmountOpenedChestPerDay();
}

bool ShopChestFeature::IsChestReady() {
    KeepWithinLongestWait();
    BeginNewDay();
    const std::int64_t time = Data().GetNextTimeAvailabilityTimeStamp();
    _isChestReady.Set(time > 0 && Now() >= time);
    return _isChestReady.Get();
}

std::int64_t ShopChestFeature::SecondsToBeReady() const {
    return std::max<std::int64_t>(Data().GetNextTimeAvailabilityTimeStamp() - Now(), 0);
}

std::string ShopChestFeature::FreeChestTimeToBeReadyFormatted() const {
    return TimeUtils::FormatTime(float(SecondsToBeReady()));
}

void ShopChestFeature::SetupChestReadyCheck() {
    Breadcrumb("SetupChestReadyCheck");
    const std::int64_t next = Now() + _rcmShopChestSettings->FreeChestCooldownTimeSeconds();
    const std::int64_t nextDay = GameTimeExtension::NextDayGameTimeTimestamp();
    const bool isMoreToday =
        next < nextDay && Data().GetAmountOpenedFreeChestPerDay() < _rcmShopChestSettings->FreeChestDailyAmount();
    if (!HasSeveralADay() || isMoreToday) {
        Data().SetNextTimeAvailabilityTimeStamp(next);
    } else {
        Data().SetNextTimeAvailabilityTimeStamp(nextDay);
        Data().ResetAmountOpenedChestPerDay();
    }
    _chestDisposable = Timers::After(
        double(SecondsToBeReady()), [this] { OnFreeChestReady(true); }, TimerClock::Unscaled);
}

void ShopChestFeature::OnFreeChestReady(bool isReady) {
    if (isReady) _gameTrackingSystem->TrackChestUnlocked();
    UpdateBadge();
}

void ShopChestFeature::UpdateBadge() {
    const bool isReady = IsChestReady();
    for (const Ref<ChestShopShelf>& shelf : _shopShelfList)
        if (shelf) shelf->ShowNotificationBadge(isReady);
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>())
        main->ShowShopNotificationBadge(IsShopChestAvailable() && isReady, "chest");
}

// --- in the shop

void ShopChestFeature::OnShopOpen(ShopScreen& shop) {
    if (!IsShopChestAvailable() || !_shopShelfTemplateHandle.Result()) return;
    const auto* shelf = _shopShelfTemplateHandle.Result()->Original().GetComponent<ChestShopShelf>();
    _shopShelfList.clear();
    for (ShopShelf* added : shop.AddShopShelf(*shelf, /*pageId=*/-1)) {
        _shopShelfList.push_back(dynamic_cast<ChestShopShelf*>(added));
        _shopShelfList.back()->Init([this] { OnOpenChestSelection(); }, IsChestReady());
    }
}

void ShopChestFeature::OnMainScreen(MainScreen& mainScreen) {
    _available.Set(IsShopChestAvailable());
    _shopShelfList.clear();
    const int level = _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevel();
    if (IsShopChestAvailable() && level >= _tooltipData->RequiredLevel())
        mainScreen.PlayPanel()
            .AddTooltip<ShopChestTooltipComponent>(PlayPanel::PlayStates::Shop, *_tooltipData,
                                                   [this] { OpenSelectionScreenFromTooltip(); })
            .Follow(_isChestReady);
    UpdateBadge();
}

void ShopChestFeature::OpenSelectionScreenFromTooltip() {
    if (auto* main = UiSystem::GetStackedUiScreen<MainScreen>()) main->OpenShop([this] { OnOpenChestSelection(); });
}

void ShopChestFeature::OnOpenChestSelection() {
    Breadcrumb("OnOpenChestSelection");
    UiSystem::ShowScreen<ShopChestSelectionScreen>([this](ShopChestSelectionScreen& screen) {
        if (auto* shop = UiSystem::GetStackedUiScreen<ShopScreen>()) shop->ActiveCanvas(false);
        screen.Init(
            *this, [this] { CloseSelectionScreen([this] { UpdateBadge(); }); }, [this] { OnBuyPremiumChest(); },
            [this] { OnBuyFreeChest(); });
        UpdateSelectionScreen();
        screen.UpdateRewards(int(_freeRewards.size()), int(_premiumRewards.size()), int(_premiumChestProduct->Price()));
    });
}

void ShopChestFeature::CloseSelectionScreen(std::function<void()> onRemoved) {
    UiSystem::CloseScreen<ShopChestSelectionScreen>([onRemoved = std::move(onRemoved)] {
        if (auto* shop = UiSystem::GetStackedUiScreen<ShopScreen>()) shop->ActiveCanvas(true);
        if (onRemoved) onRemoved();
    });
}

void ShopChestFeature::UpdateSelectionScreen() {
    const int level = _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevel();
    _freeRewards = _freeChestSettings->GetRandomRewards(Data().GetAmountOpenedChest(ChestType::Small), level);
    _premiumRewards = _premiumChestSettings->GetRandomRewards(Data().GetAmountOpenedChest(ChestType::Premium), level);
    if (auto* screen = UiSystem::GetStackedUiScreen<ShopChestSelectionScreen>())
        screen->UpdateRewards(int(_freeRewards.size()), int(_premiumRewards.size()),
                              int(_premiumChestProduct->Price()));
}

// --- opening them

void ShopChestFeature::OnBuyFreeChest() {
    Breadcrumb("OnBuyFreeChest");
    OpenChest(ChestType::Small, _freeRewards);
}

void ShopChestFeature::OnBuyPremiumChest() {
    Breadcrumb("OnBuyPremiumChest");
    if (!_playerDataSystem->PlayerData()->CoinsData().CanSpendCoins(int(_premiumChestProduct->Price()))) {
        UiSystem::ShowScreen<NotEnoughCoinsScreen>(
            [](NotEnoughCoinsScreen& screen) { screen.Init([] { CloseSelectionScreen({}); }, {}); });
        return;
    }
    _purchaseSystem->Buy(InfoOf(ChestType::Premium), _premiumChestProduct)
        ->Subscribe([this](const SharedProduct&) { OnBuyShopPremiumChestSuccess(); })
        .Forget();
}

void ShopChestFeature::OnBuyShopPremiumChestSuccess() {
    Breadcrumb("OnBuyShopPremiumChestSuccess");
    OpenChest(ChestType::Premium, _premiumRewards);
}

// It is noted in the frame in which it was paid.
void ShopChestFeature::OpenChest(ChestType type, const std::vector<RewardDefinition>& rewards) {
    if (rewards.empty()) return;
    const bool isFree = type == ChestType::Small;
    Data().AddPaidChest({.type = type, .rewards = rewards});
    Data().IncreaseAmountOpenedChest(type);
    if (isFree) SetupChestReadyCheck();

    std::function<void(int)> multiply;
    if (isFree) multiply = [this](int multiplier) { ApplyRvCoinsMultiplier(multiplier); };
    ChestUtils::OpenChest(
        type, rewards, [this] { GivePaidChests(); }, std::move(multiply), /*bgAlpha=*/1);
}

void ShopChestFeature::ApplyRvCoinsMultiplier(int multiplier) { Data().MultiplyCoins(multiplier); }

// Also those that the game was closed over.
void ShopChestFeature::GivePaidChests() {
    Timers::NextFrame([this] {
        for (const ShopChestData::PaidChest& chest : Data().TakePaidChests()) Give(chest);
        if (auto* shop = UiSystem::GetStackedUiScreen<ShopScreen>()) shop->RefreshCoins();
        if (UiSystem::GetStackedUiScreen<ShopChestSelectionScreen>()) UpdateSelectionScreen();
        UpdateBadge();
    }).Forget();
}

// What a video has added is told apart.
void ShopChestFeature::Give(const ShopChestData::PaidChest& chest) {
    const TransactionInfo info = InfoOf(chest.type);
    TransactionInfo ofVideo = info;
    ofVideo.placement = Tracking::TransactionPlacement::chest_rv_coins_x2;
    for (const RewardDefinition& reward : chest.rewards) {
        const bool isDoubled = reward.Type == ERewardType::Coins && chest.coinsMultiplier > 1;
        _rewardsSystem->AddReward(reward, info);
        if (isDoubled) _rewardsSystem->AddReward({reward.Type, reward.Amount * (chest.coinsMultiplier - 1)}, ofVideo);
    }
    _gameTrackingSystem->TrackChestOpened(chest.rewards, info.location);
}

TransactionInfo ShopChestFeature::InfoOf(ChestType type) {
    using enum Tracking::TransactionPlacement;
    const auto* shop = UiSystem::GetStackedUiScreen<ShopScreen>();
    const auto from =
        shop ? shop->OpenTransaction().ConvertToIap().subPlacement : Tracking::TransactionSubPlacement::shop_from_meta;
    if (type == ChestType::Small) return {TransactionLocation::FreeChestShop, chest_rv, from};
    return {TransactionLocation::PremiumChestShop, chest_coins, from};
}
