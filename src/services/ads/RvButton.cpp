#include "services/ads/RvButton.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/animation/Animator.h"
#include "engine/streams/Timers.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "services/ads/AdsSystem.h"

using UiPackage::RvButton;
using UiPackage::RvIcon;
REGISTER_COMPONENT(RvButton);
REGISTER_COMPONENT(RvIcon);

void RvIcon::UpdateIcon(bool isRVLoaded, bool parentActive) {
    for (const Link<Picture>& icon : _icons) {
        icon->sprite = isRVLoaded ? _rvIcon : _loadingIcon;
        icon->color = isRVLoaded ? Color() : _rvLoadingColor;
    }
    _loadingAnimation->SetEnabled(!isRVLoaded && parentActive);
    _loadingAnimation->Rebind();
    if (isRVLoaded) _loadingAnimation->Owner().SetLocalRotation(kNoRotation);
}

void RvButton::Init(ButtonListener onCompleted, ButtonListener onCancelled,
                    std::function<bool()> onUpdateInteractivity) {
    UiButton::Init([this] { ShowRewardedVideo(); });
    _rewardedVideoShownListener = std::move(onCompleted);
    _cancelListener = std::move(onCancelled);
    _onUpdateInteractivity = std::move(onUpdateInteractivity);
    _adsSystem = ServiceLocator::GetService<Corvex::AdsSystem>();
}

void RvButton::Start() {
    constexpr double kBetweenLooks = 0.3;
    UpdateRvIcon(false);
    _updateStateDisposable = Timers::Every(
        kBetweenLooks, [this] { CheckAvailability(); }, TimerClock::Unscaled);
}

void RvButton::CheckAvailability() {
    const bool isAvailable = _adsSystem && _adsSystem->IsRewardedVideoAvailable();
    const bool hasChanged = std::exchange(_wasAvailable, isAvailable) != isAvailable;
    if (hasChanged || isAvailable != _currentState) UpdateRvIcon(isAvailable);
}

void RvButton::UpdateRvIcon(bool isAvailable) {
    if (!_onUpdateInteractivity || _onUpdateInteractivity()) SetInteractable(isAvailable);
    if (_rvIcon) _rvIcon->UpdateIcon(isAvailable, Owner().IsActive());
    _currentState = isAvailable;
}

void RvButton::ShowRewardedVideo() {
    BreadcrumbsLogger::Log("RvButton::ShowRewardedVideo");
    if (!_adsSystem->IsRewardedVideoAvailable()) return;
    _adsSystem->ShowRewardedVideo(_type, [self = Ref(this)](bool isCompleted) {
        if (!self) return;
        const ButtonListener listener = isCompleted ? self->_rewardedVideoShownListener : self->_cancelListener;
        if (listener) listener();
    });
}
