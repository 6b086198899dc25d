/*
 * Plays the pig's animations and fills the two screens built around it, one to break a pig and one
 * to present it. The buy screen takes what it shows from the feature, so Init has to come before
 * anything that reads _feature, ShowPig included. After a video, OnMoreCoins starts the pig's
 * animation and refreshes texts and buttons at once, while the coin label waits for DoRVAction to
 * count it up.
 */
#include "features/season/piggy_bank/PiggyBankScreens.h"

#include "economy/rewards/StringExtensions.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/graphics/Label.h"
#include "services/ads/RvButton.h"

REGISTER_COMPONENT(PiggyBankPigAnimator);
AWAITS_EVENTS(PiggyBankPigAnimator, "DoRVAction");
REGISTER_COMPONENT(PiggyBankBuyScreen);
REGISTER_COMPONENT(PiggyBankPresentationScreen);

using PiggyBankState = PiggyBankFeature::PiggyBankState;

namespace {
constexpr float kAsleep = 0.45f;  // how much is seen of a button that can't be pressed
}

// --- the pig

void PiggyBankPigAnimator::Play(std::string_view trigger) {
    // A trigger for an inactive pig is dropped, not kept for later.
    if (Owner().IsActive()) _pigAnimator->SetTrigger(trigger);
}

void PiggyBankPigAnimator::ShowPig(bool show, PiggyBankState state) {
    if (!show) return Play("hide");
    Play(state == PiggyBankState::Full ? "idle_full" : "show");
}

void PiggyBankPigAnimator::HidePigObjects() {
    // Each object is destroyed and taken off the list in one step, so a second call finds nothing
    // to do. Those already gone are just taken off.
    while (!_deactivateObjs.empty()) {
        if (_deactivateObjs.back()) _deactivateObjs.back()->Destroy();
        _deactivateObjs.pop_back();
    }
}

void PiggyBankPigAnimator::DoRVAction() {
    if (_onRV) _onRV();
}

// --- breaking it

void PiggyBankBuyScreen::Init(const PiggyBankFeature& feature, const ProductPackageDefinition* product, bool isReminder,
                              Callback onBuy, Callback onClose, Callback onMoreCoins) {
    _feature = &feature;
    _reminderMode = isReminder;
    // Kept before UpdateState writes over the label, as later updates need the unformatted term
    // again.
    _descriptionTerm = _description->text;
    _buyButton->Init(std::move(onBuy));
    _closeButton->Init(std::move(onClose));
    _moreCoinsButton->Init(std::move(onMoreCoins), {}, [this] { return !_feature->IsFullState(); });
    _moreCoinsText->SetText(Terms::Format(_moreCoinsText->text, feature.RVCoinsToAdd()));
    if (product) _hardCurrencyLbl->SetText(product->GetLocalizedProductPrice());
    _pigAnimator->SetRVAction([this] { StartCoinsLabelAnimation(); });
    UpdateState();
    UpdateCoinsLabel(feature.Coins());
}

void PiggyBankBuyScreen::UpdateState() {
    const bool isFull = _feature->IsFullState(), canBreak = isFull || _feature->State() == PiggyBankState::Loaded;
    _title->SetText(isFull     ? "ID_PIGGYBANK_BUY_TITLE_FULL"
                    : canBreak ? "ID_PIGGYBANK_BUY_TITLE_LOADED"
                               : "ID_PIGGYBANK_BUY_TITLE_EMPTY");
    _buyButton->SetInteractable(canBreak);
    _buyButton->Owner().GetComponent<CanvasGroup>()->alpha = canBreak ? 1 : kAsleep;
    // A reminder leaves one of the two buttons: breaking for a full pig, the video for any other,
    // even if RVEnabled is false. Outside a reminder, a pig that isn't full shows the break
    // button, and the video button only with RVEnabled.
    _buyButton->Owner().SetActive(isFull || !_reminderMode);
    _moreCoinsButton->Owner().SetActive(!isFull && (_feature->RVEnabled() || _reminderMode));

    const bool isAboutVideos = _reminderMode && !isFull;
    const std::string_view description = isFull          ? "ID_PIGGYBANK_BUY_DESC_FULL"
                                         : isAboutVideos ? "ID_PIGGYBANK_DESC_RV"
                                                         : std::string_view(_descriptionTerm);
    // The number has to fit the term chosen above: what one video adds, or else the floor.
    const int coins = isAboutVideos ? _feature->RVCoinsToAdd() : _feature->CoinsPiggyFloor();
    _description->SetText(Terms::Format(description, StringExtensions::WithGroups(coins)));
}

void PiggyBankBuyScreen::UpdateCoinsLabel(int coins) { _coinsLbl->SetText(StringExtensions::WithGroups(coins)); }

void PiggyBankBuyScreen::ShowPig(bool show) { _pigAnimator->ShowPig(show, _feature->State()); }

void PiggyBankBuyScreen::OnMoreCoins() {
    _pigAnimator->PlayRV(_feature->IsFullState());
    UpdateState();
}

// By what the video promises, also if the pig had no room for all of it.
Routine PiggyBankBuyScreen::StartCoinsLabelAnimation() {
    // With 900 coins now and 200 for a video it counts from 700 to 900, passing 800 at half time.
    // Had the pig held 850 and been full at 900, it would still start at 700.
    const int desired = _feature->Coins(), initial = desired - _feature->RVCoinsToAdd();
    for (float timer = 0; timer < _coinsLblIncrementAnimationTime; timer += Clock::Delta()) {
        const float share = timer / _coinsLblIncrementAnimationTime;
        UpdateCoinsLabel(int(std::lrint(Lerp(float(initial), float(desired), share))));
        co_await NextFrame();
    }
    // The last step of the loop falls short of the full share, so the exact amount is set here. A
    // duration of zero skips the loop and lands here directly.
    UpdateCoinsLabel(desired);
    Tween::PunchScale(_coinsLbl->Owner(), Vec3(0.2f), 0.2f);
}

// --- a new one

void PiggyBankPresentationScreen::Init(std::function<void()> onClose, float coinsFloor) {
    _closeButton->Init(std::move(onClose));
    _description->SetText(Terms::Format(_description->text, StringExtensions::WithGroups(int(coinsFloor))));
}
