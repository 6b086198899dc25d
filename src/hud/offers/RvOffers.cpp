#include "hud/offers/RvOffers.h"

#include "engine/ui/graphics/Picture.h"
#include "presentation/animation/projectiles/Projectiles.h"
#include "services/ads/RvButton.h"

REGISTER_COMPONENT(RvShooterUi);
REGISTER_COMPONENT(RvOrbUi);

void RvOffer::Init(VideoCall onRVStarted) {
    _onRVStarted = std::move(onRVStarted);
    _rvButton->Init([this] { OnVideoCompleted(); }, [this] { OnVideoCancelled(); });
    _offer->SetActive(false);
}

// Play never stays paused for help that won't come.
void RvOffer::Deinit() {
    _rvButton->Deinit();
    if (!_help.IsRunning()) return;
    _help.Stop();
    _onRVStarted(false);
}

void RvOffer::Show(bool isShown) {
    if (isShown && _help.IsRunning()) return;
    _offer->SetActive(isShown);
    _handObj->SetActive(isShown && _showHand);
    if (isShown) _alreadyClicked = false;
}

void RvOffer::OnVideoCancelled() {
    _onRVStarted(false);
    _handObj->SetActive(false);
}

void RvOffer::OnVideoCompleted() {
    if (std::exchange(_alreadyClicked, true)) return;
    _onRVStarted(true);
    _offer->SetActive(false);
    _help = Help();
}

// --- a power-up for the launcher

void RvShooterUi::Init(Sprite* powerupSprite, PreLevelBoosterType type, std::function<Vec3()> destination,
                       std::function<void(PreLevelBoosterType)> onRVShooterUi, VideoCall onRVStarted) {
    RvOffer::Init(std::move(onRVStarted));
    _boosterType = type;
    _destination = std::move(destination);
    _onRVShooterUi = std::move(onRVShooterUi);
    _powerupIcon->sprite = _slotIcon->sprite = powerupSprite;
    _boosterSlot->SetActive(false);
}

Routine RvShooterUi::Help() {
    constexpr double kShowWhatWasWon = 1.2;
    _boosterSlot->SetActive(true);
    co_await Seconds(kShowWhatWasWon);
    _boosterSlot->SetActive(false);
    auto& flying = Instantiate(*_projectile, &Owner());
    flying.Owner().GetComponent<Picture>()->sprite = _slotIcon->sprite;
    flying.Owner().SetPosition(_boosterSlot->Position());
    bool hasArrived = false;
    flying.GoToDestination(
        _destination(), [&hasArrived] { hasArrived = true; }, _flyingTime);
    while (!hasArrived) co_await NextFrame();
    flying.Owner().Destroy();
    _onRVShooterUi(_boosterType);
}

// --- the orb

void RvOrbUi::Init(Call onRVOrbUi, VideoCall onRVStarted) {
    RvOffer::Init(std::move(onRVStarted));
    _onRVOrbUi = std::move(onRVOrbUi);
}

Routine RvOrbUi::Help() {
    co_await Seconds(0.2);
    _onRVOrbUi();
}
