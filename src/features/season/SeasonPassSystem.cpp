#include "features/season/SeasonPassSystem.h"

#include "core/persistence/PersistenceDataSystem.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/SeasonPass.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "core/time/TimeUtils.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "economy/rewards/RewardsSystem.h"
#include "economy/shop/ProductPackageDefinition.h"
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
#include "ui/main_screen/MainScreenCommandQueue.h"
#include "ui/main_screen/play_panel/Tooltip.h"

REGISTER_ASSET(SeasonPassSystem);

namespace {
const std::string kNormalStyle(EnumText(SeasonPassLabelingType::Normal));

SeasonPassSystem::SharedProduct MakeProduct(const Tamber::Data::Remote::Config::Model::RCM_Product* product) {
    return product ? std::make_shared<ProductPackageDefinition>(*product) : nullptr;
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

void SeasonPassSystem::UpdateSystem() {
    if (!_settings) return;
    KeepWithinItsLength();
    const bool wasAwaited = std::exchange(_isTimeAwaited, GameTime::IsServerAwaited());
    if (!wasAwaited || _isTimeAwaited || _data->ExpiryTimeStampSecs() <= 0 || !_data->Expired()) return;
    InitSeasonPassState();  // only now it is sure that it was over while the game was closed
    UpdateMetaLoop();
}

void SeasonPassSystem::_OnApplicationFocus(bool hasFocus) {
    if (hasFocus && _seasonPassLNController) _seasonPassLNController->CheckNotificationsSent();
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

// A season that was over while the game was closed waits for its end as well; but whose first one it was, and who had
// neither reached nor claimed nor bought anything in it, begins anew.
void SeasonPassSystem::InitSeasonPassState() {
    using enum SeasonPassState;
    SeasonPassState state = NOT_PRESENTED;
    if (MayHaveSeason()) {
        KeepWithinItsLength();
        const bool hasReachedTier = _data->ExpiryTimeStampSecs() > 0 && _data->RewardsMilestoneCount() > 0;
        const bool hasPlayed = _data->SeasonPassCompletedCount() > 0 || _data->IsClaimedMilestoneReward(0, false) ||
                               _data->PremiumBought() || hasReachedTier;
        const bool isEnding = _data->SeasonNeedsToFinish();
        if (_data->WaitsForWelcome() || isEnding || !_data->Expired())
            state = AVAILABLE;
        else if (hasPlayed)
            state = WAITING_NEXT;
        else
            _data->SetExpiracyTime(-1);  // the bars that he fills from now on aren't its tiers
        _seasonNeedsToStart = _data->WaitsForWelcome();
        _stateBeforeStartSeason = _data->SeasonPassCompletedCount() > 0 ? WAITING_NEXT : NOT_PRESENTED;
    }
    _seasonPassState.Set(state);
}

// A clock that was ahead when the season began would let it last for ever.
void SeasonPassSystem::KeepWithinItsLength() {
    const std::int64_t longest = std::int64_t(_seasonPassConfigNRewards->DaysActive()) * TimeUtils::SecondsInADay;
    if (longest > 0) _data->KeepWithin(longest);
}

void SeasonPassSystem::OnSeasonReplaced() {
    _data->OnSeasonReplaced();
    if (_seasonPassUiController) _seasonPassUiController->ForgetLeftovers();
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
bool SeasonPassSystem::MayHaveSeason() const { return IsRightLevel() || (IsAvailable() && !_data->Expired()); }
bool SeasonPassSystem::IsRightLevelDoubleStars() const {
    return IsAvailable() && CurrentLevel() > _settings->GracePeriodEndLevel();
}

bool SeasonPassSystem::HasSeasonToPay() const {
    return IsSeasonPassWaitingNext() && (_data->NeedsToGiveRewardAfterSeasonEnds() || _data->SeasonNeedsToFinish());
}

bool SeasonPassSystem::IsBankUnlocked() const {
    return HasSeason() && _data->RewardsMilestoneCount() >= _seasonPassConfigNRewards->GetRewardsAmount() - 1;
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
    if (fromUi || HasSeason()) return _seasonPassConfigNRewards->GraphicStyle();
    return _data->LastGraphicStyle().empty() ? kNormalStyle : _data->LastGraphicStyle();
}

bool SeasonPassSystem::HasGraphicStyle() const {
    const std::string& style = HasSeason() ? _seasonPassConfigNRewards->GraphicStyle() : _data->LastGraphicStyle();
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

// --- its screens

// What the player has claimed there is paid once whoever takes the building has it.
void SeasonPassSystem::ShowMainScreen(CloseCallback closeRewardCallback, Callback closeCallback) {
    const auto closed = [=, this](const RewardDefinition* building) {
        if (building) _data->OnPaid();
        if (closeRewardCallback) closeRewardCallback(building);
        if (closeCallback) closeCallback();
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

// --- for testers

void SeasonPassSystem::ForceSeasonPassEnd() { _data->SetExpiracyTime(GameTime::CurrentGameTimeTimestamp()); }
void SeasonPassSystem::PassDay() { _data->SetExpiracyTime(_data->ExpiryTimeStampSecs() - TimeUtils::SecondsInADay); }
void SeasonPassSystem::ForcePremium() {
    _data->SetPremiumPass(true, _data->PremiumClaimed());
    _seasonPassUiController->OnPurchaseSeasonPassPremiumScreenClosed(_product);
}
void SeasonPassSystem::ForceFree() { _data->SetPremiumPass(false, false); }
void SeasonPassSystem::ResetSeason() { _data->ResetSeason(); }
