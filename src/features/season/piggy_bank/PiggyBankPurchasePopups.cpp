/*
 * Shows the pig that was bought, breaks it on a tap and then reveals the coins. InitPiggyBank puts
 * the pig up; the first press seen by OnUpdate starts the breaking, and OpenEvent leads to
 * OnPiggyBankOpen, which swaps the pig for the success pop-up. The reveal hangs on that event, not
 * on a timer.
 */
#include "features/season/piggy_bank/PiggyBankPurchasePopups.h"

#include "core/services/ServiceLocator.h"
#include "economy/chests/ChestRewardItemUI.h"
#include "economy/rewards/StringExtensions.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/input/Input.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "game/player/PlayerDataSystem.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PiggyBankSuccessPopup);
AWAITS_EVENTS(PiggyBankSuccessPopup, "OpenEvent");
REGISTER_COMPONENT(PiggyBankShopPurchaseSuccessPopup);
REGISTER_COMPONENT(PiggyBankShopPurchaseLoading);

// --- the pig

void PiggyBankSuccessPopup::Init(PiggyBankState state, std::function<void()> onFinished) {
    _animationFinished = std::move(onFinished);
    // In any other state both pigs stay as they were set up. The callback is stored before this,
    // so the breaking can still report its end.
    if (state != PiggyBankState::Full && state != PiggyBankState::Loaded) return;
    _pigFull->SetActive(state == PiggyBankState::Full);
    _pigLoaded->SetActive(state == PiggyBankState::Loaded);
}

void PiggyBankSuccessPopup::OpenPiggyBank() {
    _pigAnimator->SetTrigger("open");
    SoundsSystem::Play(SoundIds::PiggyBankBreaks);
}

void PiggyBankSuccessPopup::OpenEvent() {
    if (_animationFinished) _animationFinished();
}

// --- the pop-up

void PiggyBankShopPurchaseSuccessPopup::InitUi() {
    const int coins = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PiggyBankData().Coins();
    _coinsLbl->SetText(Terms::Format("ID_OPENED_REWARD", StringExtensions::WithGroups(coins)));
    SoundsSystem::Play(SoundIds::PiggyBankBuyScreenAppear);
}

void PiggyBankShopPurchaseSuccessPopup::InitPiggyBank(const PiggyBankFeature& feature) {
    _piggyBankPopup->Owner().SetActive(_pigState);
    _piggyBankPopup->Init(feature.State(), [this] { OnPiggyBankOpen(); });
}

void PiggyBankShopPurchaseSuccessPopup::OnUpdate() {
    if (!_pigState || !Input::WasPointerPressed()) return;
    // Cleared before the animation starts, so that further taps don't trigger it again.
    _pigState = false;
    _piggyBankPopup->OpenPiggyBank();
}

void PiggyBankShopPurchaseSuccessPopup::OnPiggyBankOpen() {
    _piggyBankPopup->Owner().SetActive(false);
    // Scaled to nothing before it is switched on, so that it isn't seen at full size before the
    // animator acts on the flag.
    _successPopup->Owner().SetLocalScale(Vec3(0));
    _successPopup->Owner().SetActive(true);
    _successPopup->SetFlag("Visible", true);
    for (const Link<SceneObject>& object : _activateObjsWhenOpenPopup) object->SetActive(true);
}
