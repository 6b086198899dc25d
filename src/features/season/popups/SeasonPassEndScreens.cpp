#include "features/season/popups/SeasonPassEndScreens.h"

#include "core/time/TimeUtils.h"
#include "economy/rewards/StringExtensions.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/input/Input.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(SeasonPassEndsLastCallScreen);
REGISTER_COMPONENT(SeasonPassEndsLastCallNoBankScreen);
REGISTER_COMPONENT(SeasonPassTapToOpenBank);
AWAITS_EVENTS(SeasonPassTapToOpenBank, "OpenEvent");
REGISTER_COMPONENT(SeasonPassBankRewardsScreen);
REGISTER_COMPONENT(SeasonPassOpenBankScreen);

// --- the last call

void SeasonPassEndsLastCallScreen::Init(const SeasonPassPremiumRewards& rewards, int bankMultiplierCoins,
                                        const ProductPackageDefinition& product, const SharedProduct& productOffer,
                                        std::function<void(const SharedProduct&)> onBuyPremium,
                                        std::function<void()> onClaim) {
    _productOffer = productOffer;
    _onBuyPremium = std::move(onBuyPremium);
    _onClaim = std::move(onClaim);
    _claimRewardsButton->Init([this] { OnClaim(); });
    _buyPremiumButton->Init([this] { OnBuyPremium(); });

    // It promises nothing that there isn't.
    const auto show = [](Label& label, int amount, const std::string& text) {
        label.SetText(text);
        label.Owner().Parent()->SetActive(amount > 0);
    };
    const auto count = [](int amount) { return fmt::format("x{}", amount); };
    show(*_infiniteTimeLbl, rewards.infiniteTime, TimeUtils::FormatTime(float(rewards.infiniteTime)));
    show(*_coinsLbl, rewards.coins, StringExtensions::WithGroups(rewards.coins));
    show(*_boostersLbl, rewards.preBoosters + rewards.boosters, count(rewards.preBoosters + rewards.boosters));
    show(*_specialBuildingsLbl, rewards.specialBuildings, count(rewards.specialBuildings));
    show(*_chestLbl, rewards.chests, count(rewards.chests));
    _hardOfferCurrencyLbl->SetText(productOffer->GetLocalizedProductPrice());
    _hardCurrencyLbl->SetText(product.GetLocalizedProductPrice());
    if (_premiumBankValueLbl) _premiumBankValueLbl->SetText(count(bankMultiplierCoins));
}

void SeasonPassEndsLastCallScreen::OnClaim() { UiSystem::CloseScreen(ShortTypeNameOf(*this), std::move(_onClaim)); }

// --- the bank

void SeasonPassTapToOpenBank::InitOpenBank(bool premium, std::function<void()> onBankOpen) {
    _onBankOpen = std::move(onBankOpen);
    _chestImage->sprite = premium ? _bankPremiumSprite : _bankBasicSprite;
}

void SeasonPassTapToOpenBank::OpenBank() {
    _animator->SetTrigger("open");
    SoundsSystem::Play(SoundIds::PiggyBankBreaks);
}

void SeasonPassBankRewardsScreen::SetCoins(int coins, int bonusCoins) {
    if (_bonusCoinsLbl) _bonusCoinsLbl->SetText(StringExtensions::WithGroups(bonusCoins));
    _coinsLbl->SetText(Terms::Format("ID_OPENED_REWARD", StringExtensions::WithGroups(coins)));
}

void SeasonPassOpenBankScreen::InitOpenBank(int coins, int bonusCoins, bool premium) {
    _bankRewardsScreen->SetCoins(coins, bonusCoins);
    _bankRewardsScreen->Owner().SetActive(false);
    _tapToOpenBank->InitOpenBank(premium, [this] { OnBankOpen(); });
    _tapToOpenBank->Owner().SetActive(_bankState);
}

void SeasonPassOpenBankScreen::OnUpdate() {
    if (!_bankState || !Input::WasPointerPressed()) return;
    _bankState = false;
    _tapToOpenBank->OpenBank();
}

void SeasonPassOpenBankScreen::OnBankOpen() {
    _tapToOpenBank->Owner().SetActive(false);
    _successPopup->Owner().SetLocalScale(Vec3(0));
    _successPopup->Owner().SetActive(true);
    _successPopup->SetFlag("Visible", true);
    for (const Link<SceneObject>& object : _activateObjsWhenOpenPopup) object->SetActive(true);
}
