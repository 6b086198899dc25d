#pragma once
#include "services/ads/AdTypes.h"
#include "ui/screens/UiButton.h"

class Animator;
class Picture;
class Sprite;
namespace Corvex {
class AdsSystem;
}

namespace UiPackage {

// Shows on a button whether its video is ready, or still on its way.
class RvIcon : public Component {
public:
    void UpdateIcon(bool isRVLoaded, bool parentActive = true);

    FIELDS(_icons, _loadingAnimation, _rvLoadingColor, _rvIcon, _loadingIcon)

private:
    std::vector<Link<Picture>> _icons;
    Link<Animator> _loadingAnimation;
    Color _rvLoadingColor;
    Link<Sprite> _rvIcon, _loadingIcon;
};

// Plays a rewarded video. It can be pressed as long as there is one.
class RvButton : public UiButton {
public:
    // The predicate may keep the button as it is.
    void Init(ButtonListener onCompleted, ButtonListener onCancelled = {},
              std::function<bool()> onUpdateInteractivity = {});
    void SetRvType(RvType type) { _type = type; }
    void UpdateRvIcon(bool isAvailable);

    FIELDS_OF(UiButton, _type, _rvIcon)

protected:
    void Start() override;

private:
    void CheckAvailability();
    void ShowRewardedVideo();

    RvType _type = RvType::GetLive;
    Link<RvIcon> _rvIcon;
    ButtonListener _rewardedVideoShownListener, _cancelListener;
    std::function<bool()> _onUpdateInteractivity;
    Corvex::AdsSystem* _adsSystem = nullptr;
    bool _currentState = false, _wasAvailable = false;
    Subscription _updateStateDisposable;
};

}  // namespace UiPackage
