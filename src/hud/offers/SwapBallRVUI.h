#pragma once
#include "engine/tasks/Routine.h"
#include "ui/screens/UiScreen.h"

class Animator;
class Shooter;
class UiButton;
namespace Corvex {
class AdsSystem;
}
namespace UiPackage {
class RvButton;
}

// Offers another ball for the launcher, for a video. After each it rests for a while.
class SwapBallRVUI : public Component {
public:
    void Init(Shooter& shooter);
    void SetInteractable(bool interactable);

    FIELDS(_swapButton, buttonAnimator, ballSwapFx, actualSwapDelay)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowUI(bool isShown);
    void OnRvShown();
    Routine SwapBallsCoroutine();

    Link<UiButton> _swapButton;
    Link<Animator> buttonAnimator;
    Link<SceneObject> ballSwapFx;
    float actualSwapDelay = 0.3f;
    Corvex::AdsSystem* _adsSystem = nullptr;
    Ref<Shooter> _shooter;
    Routine _swap;
};

// Asks whether the player wants to see the video for it.
class SwapBallRVPopup : public UiScreen {
public:
    void Init(std::function<void()> onCompleted);

    FIELDS_OF(UiScreen, _okButton, _closeButton)

private:
    Link<UiPackage::RvButton> _okButton;
    Link<UiButton> _closeButton;
};
