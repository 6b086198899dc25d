#pragma once
#include <functional>

#include "core/services/System.h"
#include "services/ads/AdTypes.h"

class GameTrackingSystem;
class MainScreenCommandQueue;
class NoAdsScreenController;
class PlayerDataSystem;
class RemoteSettingsSystem;
namespace Tamber::Data::Remote::Config::Model {
class RCM_AdsSettings;
}

namespace Corvex {

// Decides which ads the player sees, and when: those between screens rarely and not on the first day, never after
// buying that there are none; videos only by the player's own choice. After some of the first kind it offers that.
class AdsSystem : public System {
public:
    AdsSystem();
    ~AdsSystem() override;

    // --- between screens
    bool CanShowInterstitial() const;
    const Reactive<bool>& CanShowInterstitialFlag() const { return _canShowInterstitialFlag; }
    bool IsInterstitialAvailable() const;
    bool CanShowInterstitialByType(FSType fsType) const;
    bool CanShowFs(FSType fsType) const;
    // Whether one is shown; the completion is called either way, after it or at once.
    bool ShowInterstitialForType(FSType fsType, const std::function<void()>& onComplete);

    // --- videos that give something
    bool IsRewardedVideoAvailable() const;
    bool CanShowRv(RvType rvType) const;
    bool CanShowGameplayRVs() const;  // during a level: not to beginners, nor to who has just paid
    void ShowRewardedVideo(RvType rvType, const std::function<void(bool isCompleted)>& onRvFinished);

    const Reactive<bool>& AdsShown() const { return _adsShown; }  // one is on the screen
    void ShowNoAds();

    // --- what the configuration says
    int SwapBallUnlockLevel() const;
    int SwapBallsRvCooldown() const;
    std::vector<int> BallsForAdEPG() const;
    int EGPRVDelayForPayer() const;
    int EGPRVGracePeriodLevel() const;
    float ShowNoAdsInBundleAboveXPrice() const;

    bool DebugForceDisableIntersticials() const { return _debugForceDisableInterstitials; }
    void SetDebugForceDisableIntersticials(bool areDisabled) { _debugForceDisableInterstitials = areDisabled; }

    void OnAllSystemsReady() override;
    void UpdateSystem() override;

    FIELDS(_playerDataSystem, _mainScreenCommandQueue, _remoteSettingsSystem, _debugForceDisableInterstitials)

private:
    void SetupConfig();
    void AddCommands();
    bool ShowInterstitial(FSType fsType, const std::function<void()>& onComplete);
    void InterstitialCompleted(FSType fsType, bool wasShown, const std::function<void()>& onComplete);
    void OnVideoEnded(RvType rvType, bool isWatched, const std::function<void(bool)>& onRvFinished);
    void SetAdShown(bool isShown);
    bool HasPaidForNone() const;

    Link<PlayerDataSystem> _playerDataSystem;
    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    bool _debugForceDisableInterstitials = false;  // and videos

    GameTrackingSystem* _gameTrackingSystem = nullptr;
    std::unique_ptr<NoAdsScreenController> _noAdsScreenController;
    const Tamber::Data::Remote::Config::Model::RCM_AdsSettings* _adsSettings = nullptr;
    float _currentTimeBetweenAds = 0;
    Reactive<bool> _canShowInterstitialFlag, _adsShown;
    Subscription _tuningFinished;
};

}  // namespace Corvex
