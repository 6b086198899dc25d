#include "hud/offers/SwapBallRVUI.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/animation/Animator.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/ads/AdsSystem.h"
#include "services/ads/RvButton.h"
#include "shooter/launcher/Shooter.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(SwapBallRVUI);
REGISTER_COMPONENT(SwapBallRVPopup);

void SwapBallRVUI::Init(Shooter& shooter) {
    _shooter = shooter;
    _adsSystem = ServiceLocator::GetService<Corvex::AdsSystem>();
    const auto& progression = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    Owner().SetActive(_adsSystem->CanShowRv(RvType::SwapBall) &&
                      progression.CurrentLevel() >= _adsSystem->SwapBallUnlockLevel());
}

// A ball in flight may end the level behind the question.
void SwapBallRVUI::SetInteractable(bool interactable) {
    _swapButton->SetInteractable(interactable);
    if (!interactable) UiSystem::CloseScreen<SwapBallRVPopup>();
}

void SwapBallRVUI::OnEnable() {
    _swapButton->Init([this] {
        UiSystem::ShowScreen<SwapBallRVPopup>([this](SwapBallRVPopup& popup) {
            popup.Init([self = Ref(this)] {
                if (self) self->OnRvShown();
            });
        });
    });
    ShowUI(true);
}
void SwapBallRVUI::OnDisable() { _swapButton->Deinit(); }

void SwapBallRVUI::ShowUI(bool isShown) {
    constexpr AnimatorName Show = "Show", Hide = "Hide";
    for (const AnimatorName trigger : {Show, Hide}) buttonAnimator->ResetTrigger(trigger);
    buttonAnimator->SetTrigger(isShown ? Show : Hide);
}

void SwapBallRVUI::OnRvShown() {
    BreadcrumbsLogger::Log("SwapBallRVUI OnRvShown ");
    if (!_swap.IsRunning()) _swap = SwapBallsCoroutine();
}

Routine SwapBallRVUI::SwapBallsCoroutine() {
    ShowUI(false);
    Instantiate(*ballSwapFx, _shooter->CurrentPiecePosition(), kNoRotation);
    SoundsSystem::Play(SoundIds::BallSwap);
    co_await Seconds(actualSwapDelay);
    if (_shooter) _shooter->ChangePieceInShooterRandom();
    co_await Seconds(_adsSystem->SwapBallsRvCooldown());
    ShowUI(true);
}

void SwapBallRVPopup::Init(std::function<void()> onCompleted) {
    _okButton->Init([onCompleted] {
        UiSystem::InstantCloseScreen<SwapBallRVPopup>();
        onCompleted();
    });
    _closeButton->Init([] { UiSystem::CloseScreen<SwapBallRVPopup>(); });
}
