#include "features/season/SeasonPassSystem.h"

#include "city/CityMainScreenController.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/persistence/PersistenceDataSystem.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/SeasonPass.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "core/time/TimeUtils.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/rewards/RewardsSystem.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/streams/Broker.h"
#include "engine/streams/Timers.h"
#include "features/season/DebugPanelSeasonPass.h"
#include "features/season/PreSeasonPassRewards.h"
#include "features/season/SeasonPassCommands.h"
#include "features/season/SeasonPassConfigNRewards.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassLabeling.h"
#include "features/season/SeasonPassRewards.h"
#include "features/season/SeasonPassUiController.h"
#include "features/season/reports/SeasonPassLocalNotificationController.h"
#include "features/season/reports/SeasonPassTracking.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/main_screen/MainScreenCommandQueue.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(SeasonPassSystem);

namespace {
const std::string kNormalStyle(EnumText(SeasonPassLabelingType::Normal));
constexpr TransactionInfo kSeasonEnd{TransactionLocation::SeasonPass, Tracking::TransactionPlacement::vortle_pass_end,
                                     Tracking::TransactionSubPlacement::from_events};

void Call(const std::function<void()>& callback) {
    if (callback) callback();
}

SeasonPassSystem::SharedProduct MakeProduct(const Tamber::Data::Remote::Config::Model::RCM_Product* product) {
    return product ? std::make_shared<ProductPackageDefinition>(*product) : nullptr;
}

void ShowPanels(bool show) {
    auto* main = UiSystem::GetStackedUiScreen<MainScreen>();
    if (!main) return;
    if (show)
        main->ShowHideAll().PlayBackward();
    else
        main->ShowHideAll().PlayForward();
}
}  // namespace

SeasonPassSystem::SeasonPassSystem() : _data(std::make_shared<SeasonPassData>()) {}
SeasonPassSystem::~SeasonPassSystem() = default;

// --- a run

void SeasonPassSystem::Init(OnSystemInit onSystemInit) {
    _persistenceDataSystem->AddAndLoadData(_data);
    OnInit(onSystemInit);
}

void SeasonPassSystem::OnAllSystemsReady() {
    DebugPanels::DebugOptionsPanel::AddOptionContainer(std::make_shared<DebugPanelSeasonPass>(*this));
    const DateTime today = DateTime::UtcNow().ToLocalTime();
    _currentMonth = today.Month();
    _currentDay = today.Day();
    _rewardsSystem = ServiceLocator::GetService<RewardsSystem>();
    _settings = _remoteSettingsSystem->GetConfigModel<RCM_SeasonPassConfig>();
    if (!_settings) return Log::Error("There is no configuration of the season pass");
    _seasonPassConfigNRewards =
        std::make_unique<SeasonPassConfigNRewards>(*this, _settings->SeasonPassList(), _settings->SeasonPassLoopList());
    _preSeasonPassRewards = std::make_unique<PreSeasonPassRewards>(*_data, _settings->PreseasonPassRewards());
    _product = MakeProduct(_settings->Product());
    _lastCallBankProduct = MakeProduct(_settings->LastCallBankProduct());
    _lastCallNoBankProduct = MakeProduct(_settings->LastCallNoBankProduct());
    _seasonPassUiController = std::make_unique<SeasonPassUiController>(*this, _tooltipData.Get());
    _seasonPassLNController = std::make_unique<SeasonPassLocalNotificationController>(*this, *_remoteSettingsSystem);
    _tracking = std::make_unique<SeasonPassTracking>(*this);
    _disposables += PlayerData::OnResetData().Subscribe([this] { Reset(); });
    InitSeasonPassState();
    _mainScreenCommandQueue->AddCommand(std::make_shared<SeasonPassCommands>(*this));
    _mainScreenCommandQueue->AddCommand(std::make_shared<SeasonPassWelcomeCommand>(*this));
    UpdateMetaLoop();
}

void SeasonPassSystem::OnLogInGame() {
    if (!_settings) return;
    InitSeasonPassState();
    ConvertOldUsersIntoSeasonPass();
}

void SeasonPassSystem::_OnApplicationFocus(bool hasFocus) {
    if (!hasFocus || !_settings) return;
    KeepWithinItsLength();
    if (_seasonPassLNController) _seasonPassLNController->CheckNotificationsSent();
}

void SeasonPassSystem::_OnApplicationQuit() {
    _disposables.Clear();
    _seasonPassUiController.reset();
    _seasonPassLNController.reset();
}

void SeasonPassSystem::OnGameDestroy() {
    _disposables.Clear();
    _seasonPassUiController.reset();
    _persistenceDataSystem->RemoveAndSaveData(*_data);
}

void SeasonPassSystem::Reset() {
    _data->Reset();
    _data->SaveToFile();
    IsDebugLocalNotificationsEnabled = IsDebugDates = false;
    InitSeasonPassState();
    UpdateMetaLoop();
    if (_seasonPassUiController) _seasonPassUiController->UpdateProgressBar(/*seasonPassEnds=*/true);
}

// A season that was over while the game was closed waits for its end as well; but who had neither played one to its end
// nor claimed anything of it begins anew.
void SeasonPassSystem::InitSeasonPassState() {
    using enum SeasonPassState;
    SeasonPassState state = NOT_PRESENTED;
    if (IsRightLevel()) {
        KeepWithinItsLength();
        const bool hasPlayed = _data->SeasonPassCompletedCount() > 0 || _data->IsClaimedMilestoneReward(0, false);
        const bool isEnding = _data->SeasonNeedsToFinish();
        if (_data->WaitsForWelcome() || isEnding || !_data->Expired())
            state = AVAILABLE;
        else if (hasPlayed)
            state = WAITING_NEXT;
        _seasonNeedsToStart = _data->WaitsForWelcome();
        _stateBeforeStartSeason = _data->SeasonPassCompletedCount() > 0 ? WAITING_NEXT : NOT_PRESENTED;
    }
    _seasonPassState.Set(state);
}

// A clock that was ahead when the season began would let it last for ever.
void SeasonPassSystem::KeepWithinItsLength() {
    const std::int64_t longest = std::int64_t(_seasonPassConfigNRewards->DaysActive()) * TimeUtils::SecondsInADay;
    if (longest > 0 && _data->GetRemainingTime() > longest)
        _data->SetExpiracyTime(GameTime::CurrentGameTimeTimestamp() + longest);
}

void SeasonPassSystem::OnSeasonReplaced() {
    _seasonPassConfigNRewards->UpdateSeasonPass();
    InitSeasonPassState();
    UpdateMetaLoop();
}

// --- where the player stands

int SeasonPassSystem::CurrentLevel() const {
    return _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevel();
}

bool SeasonPassSystem::IsAvailable() const {
    const bool isUnderWay = _data->RewardsMilestoneCount() > 0 && _data->ExpiryTimeStampSecs() > 0;
    return _settings && (_settings->IsAvailable() || isUnderWay);
}
bool SeasonPassSystem::IsRightLevel() const {
    return IsAvailable() && CurrentLevel() >= _settings->GracePeriodEndLevel();
}
bool SeasonPassSystem::IsRightLevelDoubleStars() const {
    return IsAvailable() && CurrentLevel() > _settings->GracePeriodEndLevel();
}

bool SeasonPassSystem::HasSeasonToPay() const {
    return IsSeasonPassWaitingNext() && (_data->NeedsToGiveRewardAfterSeasonEnds() || _data->SeasonNeedsToFinish());
}

bool SeasonPassSystem::IsBankUnlocked() const {
    return (IsSeasonPassAvailable() || HasSeasonToPay()) &&
           _data->RewardsMilestoneCount() >= _seasonPassConfigNRewards->GetRewardsAmount() - 1;
}

int SeasonPassSystem::GetAmountOfRewards() const {
    return IsSeasonPassAvailable() ? _seasonPassConfigNRewards->GetRewardsAmount()
                                   : int(_preSeasonPassRewards->CurrentRewards().size());
}

const Reactive<int>& SeasonPassSystem::RewardsMilestoneCount() const { return _data->RewardsMilestoneCountReactive(); }
const Reactive<bool>& SeasonPassSystem::PremiumBought() const { return _data->PremiumBoughtReactive(); }
const Reactive<bool>& SeasonPassSystem::PremiumClaimed() const { return _data->PremiumClaimedReactive(); }

int SeasonPassSystem::NextSeasonPassStars() const { return _settings->NextSeasonPassStars(); }
int SeasonPassSystem::SeasonPassMaxLives() const {
    return _remoteSettingsSystem->GetConfigModel<RCM_SeasonPassConfig>()->MaxLives();
}
int SeasonPassSystem::SeasonPassEgpExtraMoves() const { return _settings->EgpExtraMoves(); }
bool SeasonPassSystem::HaveRewardsReadyToClaimed() const {
    return _seasonPassUiController && _seasonPassUiController->HaveRewardsReadyToClaimed();
}

// --- its style

const std::string& SeasonPassSystem::SeasonPassGraphicStyle(bool fromUi) const {
    if (fromUi || IsSeasonPassAvailable()) return _seasonPassConfigNRewards->GraphicStyle();
    return _data->LastGraphicStyle().empty() ? kNormalStyle : _data->LastGraphicStyle();
}

bool SeasonPassSystem::HasGraphicStyle() const {
    const std::string& style =
        IsSeasonPassAvailable() ? _seasonPassConfigNRewards->GraphicStyle() : _data->LastGraphicStyle();
    return UpdateCityGraphics() && style != kNormalStyle;
}
bool SeasonPassSystem::UpdateCityGraphics() const { return _settings && _settings->UpdateCityGraphics(); }

// --- stars and tiers

void SeasonPassSystem::AddStar(int stars, const TransactionInfo& info) {
    _data->AddStar(stars, IsBankUnlocked());
    if (_tracking) _tracking->TrackStarsEarned(stars, _data->StarsEarned(), info);
}

int SeasonPassSystem::SpecialProgressBar() const { return _data->SpecialProgressBar(); }
void SeasonPassSystem::SetSpecialProgressBar(int stars) { _data->SetSpecialProgressBar(stars); }

int SeasonPassSystem::StarsToFinishCurrentBar() const {
    if (!_settings || IsBankUnlocked()) return kNeverFull;
    switch (_seasonPassState.Get()) {
        case SeasonPassState::WAITING_NEXT: return _data->StarsToNextReward();
        case SeasonPassState::AVAILABLE: return _seasonPassConfigNRewards->GetStarsToFinishCurrentBar();
        case SeasonPassState::NOT_PRESENTED: break;
    }
    return _preSeasonPassRewards->GetStarsToFinishCurrentBar();
}

void SeasonPassSystem::AddRewardMilestone() {
    _data->AddRewardMilestone(StarsToFinishCurrentBar());
    if (IsAvailable()) _tracking->TrackSeasonMilestoneUnlocked();
    BreadcrumbsLogger::Log(fmt::format("[SeasonPassSystem] AddRewardMilestone {}", _data->RewardsMilestoneCount()));
}

void SeasonPassSystem::UpdateMetaLoop() {
    if (!_settings) return;
    if (_seasonPassState.Get() == SeasonPassState::NOT_PRESENTED)
        _preSeasonPassRewards->SetRewards();
    else
        _seasonPassConfigNRewards->SetRewards();
}

bool SeasonPassSystem::IsHackToGetMoreStarsEnabled() const {
    if (_starsHackForced) return true;
    if (!IsRightLevel()) return false;
    const int from = _settings->MilestoneActivateHackScore();
    return from >= 0 && _data->RewardsMilestoneCount() > from;
}

bool SeasonPassSystem::IsDoubleStarRVEnabled() const {
    if (!IsRightLevelDoubleStars()) return false;
    const int from = _settings->MilestoneActivateDoubleStarsRV();
    return from >= 0 && _data->RewardsMilestoneCount() > from;
}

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
        _data->SetPaysLater(index, !free);
        _seasonPassUiController->SetSpecialRewardRd(*building);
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
    Call(std::exchange(_onRewardsGiven, {}));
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
    ShowPanels(false);
    _rewardsEndFinished = std::move(rewardsFinished);
    _leftovers = &leftovers;
    _tracking->TrackRewardLeftoversClaimed(_data->RewardsMilestoneCount());
    leftovers.ClaimMilestoneRewards();
    AddAnimatedRewards(leftovers.RewardsNotClaimed(), kSeasonEnd, [this] { OpenLeftoversAfterSeasonEnds(); });
}

void SeasonPassSystem::OpenLeftoversAfterSeasonEnds() {
    if (const RewardsNChest* chest = _leftovers->GetNextChest())
        return OpenChest(chest->chestType, chest->rewards, [this, rewards = chest->rewards] {
            AddRewards(rewards, kSeasonEnd);
            _leftovers->ClaimChest();
            OpenLeftoversAfterSeasonEnds();
        });
    if (_cityMainScreenController)
        if (const auto special = _leftovers->ClaimNextSpecialReward())
            return _cityMainScreenController->AddSpecialBuildingLeftoverToPlayerState(
                *special->Building(), _leftovers->SpecialRewardsNotClaimed().empty(),
                [this] { OpenLeftoversAfterSeasonEnds(); });
    ShowPanels(true);
    Call(std::exchange(_rewardsEndFinished, {}));
}

// --- from one season to the next

// Not before the last one has paid.
bool SeasonPassSystem::StartSeasonPassIfPossible() {
    if (!IsRightLevel() || HasSeasonToPay()) return false;
    BreadcrumbsLogger::Log("[SeasonPassSystem] StartSeasonPass");
    _seasonPassConfigNRewards->SetNextSeasonPass();
    _data->OnSeasonPassChosen();
    _stateBeforeStartSeason = _seasonPassState.Get();
    _seasonNeedsToStart = true;
    _seasonPassState.Set(SeasonPassState::AVAILABLE);
    return true;
}

void SeasonPassSystem::ShowWelcomeScreen(Callback closeCallback) {
    _seasonNeedsToStart = false;
    _seasonPassUiController->ShowWelcomeScreen(_seasonPassConfigNRewards->EventName(), [=, this] {
        if (_stateBeforeStartSeason != SeasonPassState::WAITING_NEXT) return OnWelcomeScreenClosed(closeCallback);
        OnWelcomeScreenClosed([=, this] { ShowMainScreen({}, closeCallback); });
    });
}

void SeasonPassSystem::OnWelcomeScreenClosed(const Callback& closeCallback) {
    _data->OnSeasonPassStart(_seasonPassConfigNRewards->DaysActive(), GetNextDayToShowNotification(),
                             _seasonPassConfigNRewards->GetRewardsAmount());
    _tracking->TrackSeasonUnlocked();
    Broker::Publish(GlobalGameMessages::SeasonPassStartMessage{
        .GraphicStyle = _seasonPassConfigNRewards->GraphicStyle(), .HasGraphicStyle = HasGraphicStyle()});
    Call(closeCallback);
}

int SeasonPassSystem::GetNextDayToShowNotification() const {
    constexpr int kNone = -1, kUnconfigured = 15;
    const std::vector<int>& days = _settings->GameNotificationDaysLeft();
    const int last = _data->NextDayToShowGameNotification();
    if (last == kNone) return days.empty() ? kUnconfigured : days.front();
    const std::int64_t daysLeft = _data->GetRemainingTime() / TimeUtils::SecondsInADay;
    for (auto day = std::ranges::find(days, last); day != days.end(); ++day)
        if (*day != last && *day <= daysLeft) return *day;
    return kNone;
}

void SeasonPassSystem::ShowGameNotificationReminder(int daysLeft, Callback finishCallback) {
    _seasonPassUiController->ShowGameNotificationReminder(daysLeft, [=, this] {
        _data->SetNextDayToShowGameNotification(GetNextDayToShowNotification());
        Call(finishCallback);
    });
}

void SeasonPassSystem::EndCurrentSeasonPass(Callback finishCallback) {
    _data->OnSeasonPassEnding();
    _seasonPassUiController->ShowSeasonPassEndsScreen(
        [this, finishCallback = std::move(finishCallback)] { EndCurrentSeasonPassCallback(finishCallback); });
    BreadcrumbsLogger::Log("[SeasonPassSystem] EndCurrentSeasonPass ");
}

void SeasonPassSystem::EndCurrentSeasonPassCallback(Callback finishCallback) {
    _seasonPassUiController->UpdateShopPages();
    _seasonPassState.Set(SeasonPassState::WAITING_NEXT);
    _data->OnSeasonPassEnd(_seasonPassConfigNRewards->SeasonPassId(), _seasonPassConfigNRewards->GraphicStyle());
    _data->ResetSeason();
    _data->SetStarsNextReward(NextSeasonPassStars());
    _seasonPassUiController->UpdateProgressBar(/*seasonPassEnds=*/true);
    _seasonPassUiController->ShowComingSoonScreen(std::move(finishCallback));
    _seasonPassConfigNRewards->OnSeasonPassEnd();
}

// --- its screens

// What the player has claimed there is paid once whoever takes the building has it.
void SeasonPassSystem::ShowMainScreen(CloseCallback closeRewardCallback, Callback closeCallback) {
    const auto closed = [=, this](const RewardDefinition* building) {
        if (building) _data->OnPaid();
        if (closeRewardCallback) closeRewardCallback(building);
        Call(closeCallback);
    };
    if (_seasonNeedsToStart) return closed(nullptr);  // its welcome comes first
    _seasonPassUiController->ShowMainScreen(closed);
}

void SeasonPassSystem::ShowComingSoonScreen() { _seasonPassUiController->ShowComingSoonScreen({}); }
void SeasonPassSystem::ShowSeasonPassEndsScreen() { _seasonPassUiController->ShowSeasonPassEndsScreen({}); }
void SeasonPassSystem::ShowBuyScreen(const TransactionInfo& info, const SharedProduct& product,
                                     std::function<void(const SharedProduct&)> onProductPurchased) {
    _seasonPassUiController->ShowBuyScreen(info, product, std::move(onProductPurchased));
}

// --- the premium track

void SeasonPassSystem::BuyProduct(const TransactionInfo& info, const SharedProduct& product,
                                  std::function<void(const SharedProduct&)> onProductPurchased,
                                  Callback onProductFailed) {
    ShopScreen* shop = UiSystem::GetStackedUiScreen<ShopScreen>();
    if (!shop) shop = ShopScreen::Open(info, /*autoClose=*/true);
    if (!shop || !product) return Call(onProductFailed);
    const auto bought = [=, this](const SharedProduct& paid) {
        if (onProductPurchased) onProductPurchased(paid);
        SoundsSystem::Play(SoundIds::JingleImpressive);
        _tracking->TrackSeasonPurchased(paid->Name());
    };
    shop->BuyProduct(info, product, bought, std::move(onProductFailed));
}

void SeasonPassSystem::OnPurchaseSeasonPassPremium() {
    BreadcrumbsLogger::Log("[SeasonPassSystem] OnPurchaseSeasonPassPremium");
    _data->SetPremiumPass(true, _data->PremiumClaimed());
}
void SeasonPassSystem::OnClaimedSeasonPassPremium() { _data->SetPremiumPass(_data->PremiumBought(), true); }

// --- players who had come far before there were seasons

void SeasonPassSystem::SetCityMainScreenController(::CityMainScreenController& controller) {
    _cityMainScreenController = &controller;
    if (IsAvailable() && _data->IsFirstTime()) ConvertOldUsersIntoSeasonPass();
}

void SeasonPassSystem::ConvertOldUsersIntoSeasonPass() { _data->OnSeasonPassLoaded(); }

void SeasonPassSystem::SetMilestone(int count) {
    _data->SetRewardMilestone(count);
    UpdateMetaLoop();
    if (_seasonPassUiController) _seasonPassUiController->UpdateProgressBar(/*seasonPassEnds=*/false);
}

// --- for testers

void SeasonPassSystem::ForceSeasonPassEnd() { _data->SetExpiracyTime(GameTime::CurrentGameTimeTimestamp()); }
void SeasonPassSystem::PassDay() { _data->SetExpiracyTime(_data->ExpiryTimeStampSecs() - TimeUtils::SecondsInADay); }
void SeasonPassSystem::ForcePremium() {
    _data->SetPremiumPass(true, _data->PremiumClaimed());
    _seasonPassUiController->OnPurchaseSeasonPassPremiumScreenClosed(_product);
}
void SeasonPassSystem::ForceFree() { _data->SetPremiumPass(false, false); }
void SeasonPassSystem::ResetSeason() { _data->ResetSeason(); }
