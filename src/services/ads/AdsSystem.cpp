#include "services/ads/AdsSystem.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Settings.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "economy/shop/purchases/PurchaseHistory.h"
#include "engine/assets/Web.h"
#include "engine/base/Guard.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/AdsCommands.h"
#include "services/ads/AdsData.h"
#include "services/ads/NoAdsScreenController.h"
#include "services/sdk/Tamberkit.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/TrackingData.h"
#include "ui/main_screen/MainScreenCommandQueue.h"

using Corvex::AdsSystem;
using Tamber::Data::Remote::Config::Model::RCM_AdsSettings;

REGISTER_COMPONENT(AdsSystem);

namespace {
template <class E>
bool Lists(const std::vector<int>& placements, E placement) {
    return std::ranges::find(placements, int(placement)) != placements.end();
}
}  // namespace

AdsSystem::AdsSystem() = default;
AdsSystem::~AdsSystem() = default;

// --- the run

void AdsSystem::OnAllSystemsReady() {
    SetupConfig();
    AddCommands();
    _tuningFinished = TamberlabManager::OnInitFinishedEvent([this] { SetupConfig(); });
}

void AdsSystem::SetupConfig() {
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
    _adsSettings = _remoteSettingsSystem->GetConfigModel<RCM_AdsSettings>();
    Tamberkit::SetInterstitialAdsDisplayConditions(_adsSettings ? _adsSettings->SecondsBetweenRVAndFS() : 0);
}

void AdsSystem::AddCommands() {
    _noAdsScreenController = std::make_unique<NoAdsScreenController>();
    const int adsBeforeOffer = _adsSettings ? _adsSettings->NoAdsScreenAfterXFSShown() : 0;
    _mainScreenCommandQueue->AddCommand(std::make_shared<NoAdsCommandPresentation>(
        *this, *_noAdsScreenController, _playerDataSystem->PlayerData()->AdsData(), adsBeforeOffer));
    _mainScreenCommandQueue->AddCommand(std::make_shared<ShowFSAfterBuildingCommand>(*this));
}

void AdsSystem::UpdateSystem() {
    _currentTimeBetweenAds += Clock::UnscaledDelta();
    if (_adsSettings) _canShowInterstitialFlag.Set(CanShowInterstitial());
}

void AdsSystem::ShowNoAds() { _noAdsScreenController->ShowScreen({}); }

// --- between screens

bool AdsSystem::CanShowInterstitial() const {
    if (!_adsSettings || !_gameTrackingSystem || _adsSettings->FsPlacements().empty() || HasPaidForNone()) return false;
    const SessionData& sessions = _gameTrackingSystem->TrackingData()._sessionData;
    return sessions.TimeSinceFirstSession() > _adsSettings->FsGracePeriodTime();
}

bool AdsSystem::HasPaidForNone() const { return ServiceLocator::GetService<PromotionsSystem>()->HasBoughtNoAds(); }

bool AdsSystem::IsInterstitialAvailable() const {
    return Tamberkit::IsInterstitialAvailable() && !_debugForceDisableInterstitials && Web::IsReachable();
}

bool AdsSystem::CanShowInterstitialByType(FSType fsType) const {
    return _adsSettings && Lists(_adsSettings->FsPlacements(), fsType);
}

bool AdsSystem::CanShowFs(FSType fsType) const {
    return CanShowInterstitial() && IsInterstitialAvailable() && CanShowInterstitialByType(fsType) &&
           _currentTimeBetweenAds > float(_adsSettings->SecondsBetweenFS()) && !_adsShown.Get();
}

bool AdsSystem::ShowInterstitialForType(FSType fsType, const std::function<void()>& onComplete) {
    if (CanShowFs(fsType)) return ShowInterstitial(fsType, onComplete);
    if (onComplete) onComplete();
    return false;
}

// Only the count of the publisher tells whether there was one.
bool AdsSystem::ShowInterstitial(FSType fsType, const std::function<void()>& onComplete) {
    BreadcrumbsLogger::Log(fmt::format("AdsSystem::ShowInterstitial {}", EnumText(fsType)));
    SetAdShown(true);
    const int countBefore = AnalyticsStorageHelper::GetInterstitialShownCount();
    const auto wasShown = std::make_shared<bool>(false);
    Tamberkit::ShowInterstitial(
        [this, fsType, wasShown, onComplete] { InterstitialCompleted(fsType, *wasShown, onComplete); },
        std::string(EnumText(fsType)));
    return *wasShown = AnalyticsStorageHelper::GetInterstitialShownCount() != countBefore;
}

void AdsSystem::InterstitialCompleted(FSType fsType, bool wasShown, const std::function<void()>& onComplete) {
    BreadcrumbsLogger::Log("AdsSystem::InterstitialCompleted");
    if (onComplete) Guard("after an interstitial", onComplete);
    if (wasShown) {
        _gameTrackingSystem->TrackInterstitialShown(fsType);
        _playerDataSystem->PlayerData()->AdsData().AddFSShown();
        _currentTimeBetweenAds = 0;
    }
    SetAdShown(false);
}

void AdsSystem::SetAdShown(bool isShown) {
    _adsShown.Set(isShown);
    SoundsSystem::PauseMusic(isShown);
}

// --- videos

bool AdsSystem::IsRewardedVideoAvailable() const {
    return Tamberkit::IsRewardedVideoAvailable() && !_debugForceDisableInterstitials && Web::IsReachable();
}

bool AdsSystem::CanShowRv(RvType rvType) const {
    return !_adsSettings || _adsSettings->RvPlacements().empty() || Lists(_adsSettings->RvPlacements(), rvType);
}

bool AdsSystem::CanShowGameplayRVs() const {
    if (!_adsSettings || PurchaseHistory::IsPayerBonusApply(_adsSettings->InGameRVDelayForPayer())) return false;
    const int level = _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevel();
    return level > _adsSettings->InGameRVGracePeriodLevel();
}

void AdsSystem::ShowRewardedVideo(RvType rvType, const std::function<void(bool)>& onRvFinished) {
    if (!Tamberkit::IsRewardedVideoAvailable() || _adsShown.Get()) {
        if (onRvFinished) onRvFinished(false);
        return;
    }
    SetAdShown(true);
    Tamberkit::ShowRewardedVideo(
        [this, rvType, onRvFinished](bool isWatched) { OnVideoEnded(rvType, isWatched, onRvFinished); },
        std::string(EnumText(rvType)));
}

void AdsSystem::OnVideoEnded(RvType rvType, bool isWatched, const std::function<void(bool)>& onRvFinished) {
    SetAdShown(false);
    BreadcrumbsLogger::Log(fmt::format("AdsSystem::ShowRewardedVideo {}", EnumText(rvType)));
    _gameTrackingSystem->TrackRvShown(rvType);
    isWatched ? _gameTrackingSystem->TrackRvWatched(rvType) : _gameTrackingSystem->TrackRvCancelled(rvType);
    if (onRvFinished) onRvFinished(isWatched);
}

// --- what the configuration says, and what holds without one

int AdsSystem::SwapBallUnlockLevel() const { return _adsSettings ? _adsSettings->SwapBallUnlockLevel() : 10; }
int AdsSystem::SwapBallsRvCooldown() const { return _adsSettings ? _adsSettings->SwapBallsRvCooldown() : 30; }
std::vector<int> AdsSystem::BallsForAdEPG() const {
    return _adsSettings ? _adsSettings->BallsForAdEPG() : std::vector{2, 1, 2};
}
int AdsSystem::EGPRVDelayForPayer() const { return _adsSettings ? _adsSettings->EgpRVDelayForPayer() : 0; }
int AdsSystem::EGPRVGracePeriodLevel() const { return _adsSettings ? _adsSettings->EgpRVGracePeriodLevel() : 1; }
float AdsSystem::ShowNoAdsInBundleAboveXPrice() const {
    return _adsSettings ? _adsSettings->ShowNoAdsInBundleAboveXPrice() : std::numeric_limits<float>::infinity();
}
