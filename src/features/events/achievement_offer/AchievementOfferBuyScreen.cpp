/*
 * Shows a timed offer with its rewards and price, and leads through buying it. Init fills the
 * screen and starts the countdown. Buy only starts the hiding animation, whose event calls
 * OnPopupHidden, and that starts the purchase. Success shows a popup, then animates the rewards,
 * then closes; a failure closes after its message, or at once when it brings no error. OnRemove
 * ends whatever still runs.
 */
#include "features/events/achievement_offer/AchievementOfferBuyScreen.h"

#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "economy/rewards/IconRewardsData.h"
#include "economy/rewards/StringExtensions.h"
#include "economy/rewards/flights/RewardsAnimator.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "economy/shop/screen/PurchasePopups.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/streams/Timers.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/events/achievement_offer/AchievementOfferData.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "ui/main_screen/events/EventsScreen.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(AchievementOfferBuyScreenReward);
// The names are those of the methods that the animation events call, so both have to be renamed
// together.
AWAITS_EVENTS(AchievementOfferBuyScreenReward, "OnUpdateValue");
REGISTER_COMPONENT(AchievementOfferBuyScreen);
AWAITS_EVENTS(AchievementOfferBuyScreen, "OnPopupHidden");

// --- a reward

void AchievementOfferBuyScreenReward::Init(ERewardType type, int amount) {
    _type = type;
    _image->sprite = ServiceLocator::GetService<GameSettings>()->GameData().IconRewardsData().GetIconByType(type);
    _endlessSign->SetActive(RewardDefinition::IsInfiniteReward(type));
    _newAmount = amount;
    // No animation is started here, so the text is set directly.
    OnUpdateValue();
}

void AchievementOfferBuyScreenReward::UpdateAmount(int amount) {
    // Only kept for now: the text changes when the animation reaches its event and calls
    // OnUpdateValue.
    _newAmount = amount;
    _animator->SetTrigger("UpdateValue");
}

void AchievementOfferBuyScreenReward::OnUpdateValue() {
    const bool isTime = RewardDefinition::IsInfiniteReward(_type);
    _amount->SetText(isTime ? TimeUtils::FormatTime(float(_newAmount)) : fmt::format("x{}", _newAmount));
}

// --- what is offered

void AchievementOfferBuyScreen::Init(AchievementOfferData& data, SharedProduct initialProduct,
                                     SharedProduct offerProduct, bool animated, Callback onClose) {
    _data = &data;
    _initialProduct = std::move(initialProduct);
    _offerProduct = std::move(offerProduct);
    _onClose = std::move(onClose);
    _purchaseSystem = ServiceLocator::GetService<Purchases::PurchaseSystem>();
    _closeButton->Init([this] { Close(); });
    _buyButton->Init([this] { Buy(); });
    FillProduct(animated);
    // Held apart from the other subscriptions, so that Buy can end the countdown and still hear of
    // the purchase.
    _timeDisposable = Timers::NowAndEvery(1, [this] { UpdateExpirationTime(); });
    _disposable += _purchaseSystem->InAppPurchaseInProcess().Subscribe(
        [this](const SharedProduct& inProcess) { ShowPurchaseLoadingScreen(inProcess); });
}

std::string AchievementOfferBuyScreen::DoublePriceText(std::string_view localizedPrice, float price) {
    std::string before, after;
    StringExtensions::TryExtractPrice(localizedPrice, before, after);
    std::string_view number = localizedPrice.substr(before.size());
    // Cuts off what follows the last digit. Without a digit, find_last_of gives npos, and npos + 1
    // is 0: the number is empty and counts as one without cents.
    number = number.substr(0, number.find_last_of("0123456789") + 1);
    // Two digits after the last mark are cents; three are thousands, and there are no cents.
    const std::size_t mark = number.size() < 3 ? 0 : number.size() - 3;
    // In 4.99 the last mark is at 1, which is 4 - 3, so the double is written as 9.98. In 1,000 it
    // is at 1 and not at 2, so the double is 2000.
    const bool hasCents = number.find_last_of(".,") == mark;
    std::string twice = fmt::format("{:.{}f}", 2 * price, hasCents ? 2 : 0);
    // The format writes a point; the price's own mark replaces it, so 4,99 leads to 9,98.
    if (hasCents) twice[twice.size() - 3] = number[mark];
    return before + twice + after;
}

void AchievementOfferBuyScreen::FillProduct(bool animated) {
    const std::string price = _offerProduct->GetLocalizedProductPrice();
    _buyButtonLabel->SetText(price);
    _fakeBuyButtonLabel->SetText(DoublePriceText(price, _offerProduct->GetProductPrice()));
    FillRewards(*_offerProduct);
    if (animated) _animator->SetTrigger("ShowAnimation");
}

void AchievementOfferBuyScreen::FillRewards(const ProductPackageDefinition& product) {
    for (const RewardDefinition& reward : product.Rewards()) {
        const auto& itemTemplate = reward.Type == ERewardType::Coins ? _coinsTemplate : _rewardTemplate;
        auto& item = Instantiate(*itemTemplate, &GetRootByType(reward.Type));
        item.Init(reward.Type, reward.Amount);
        _rewards.emplace_back(item);
    }
}

SceneObject& AchievementOfferBuyScreen::GetRootByType(ERewardType type) const {
    switch (type) {
        using enum ERewardType;
        case Coins: return *_coinsRoot;
        case PreLevelBoosterFirework:
        case PreLevelBoosterDynamite:
        case PreLevelBoosterStar:
        case PreLevelBoosterSuperStar: return *_powerUpsRoot;
        // A type that isn't named above lands here, also one that is added later.
        default: return *_boostersRoot;
    }
}

void AchievementOfferBuyScreen::UpdateRewards() {
    for (const auto& item : _rewards)
        if (item) item->UpdateAmount(_offerProduct->GetAmount(item->Type()));
}

void AchievementOfferBuyScreen::UpdateExpirationTime() {
    // An offer without an expiration date closes the screen instead of showing a timer.
    if (!_data->HasExpirationDate()) return Close();
    _timer->SetText(TimeUtils::FormatTime(float(std::max<std::int64_t>(_data->GetRemainingTime(), 0)), 3));
}

// --- buying it

// From here on the purchase decides when the screen goes, also when the time runs out meanwhile.
void AchievementOfferBuyScreen::Buy() {
    // With both buttons off, a second press can neither buy again nor close the screen while it
    // hides.
    _buyButton->Deinit();
    _closeButton->Deinit();
    _timeDisposable.End();
    _animator->SetTrigger("Hide");
}

void AchievementOfferBuyScreen::OnPopupHidden() {
    using enum Tracking::TransactionSubPlacement;
    const bool isFromEvents = UiSystem::GetStackedUiScreen<EventsScreen>();
    const TransactionInfo info{.location = TransactionLocation::AchievementOffer,
                               .placement = Tracking::TransactionPlacement::iap,
                               .subPlacement = isFromEvents ? golden_offer_from_events : golden_offer_from_popup};
    // Kept in _disposable, so that OnRemove ends it and no result reaches a removed screen.
    _disposable += _purchaseSystem->Buy(info, _offerProduct)
                       ->Subscribe([this](const SharedProduct& product) { OnPurchaseSuccess(product); },
                                   [this](const Purchases::PurchaseException* error) { OnPurchaseFail(error); });
}

void AchievementOfferBuyScreen::ShowPurchaseLoadingScreen(const SharedProduct& inProcess) {
    // The exchange closes the loading screen just once: the end of the purchase, its result and
    // OnRemove may all come here with null, and those after the first find nothing left to close.
    if (inProcess)
        _purchaseLoading = UiSystem::ShowScreen<ShopPurchaseLoading>();
    else if (std::exchange(_purchaseLoading, nullptr))
        UiSystem::CloseScreen<ShopPurchaseLoading>();
}

void AchievementOfferBuyScreen::OnPurchaseSuccess(const SharedProduct& product) {
    ShowPurchaseLoadingScreen(nullptr);  // one message at a time
    // The popup may outlast this screen, so it gets a Ref that is tested before use.
    const auto onRemoved = [self = Ref(this)] {
        if (self) self->AnimatePurchase();
    };
    const auto* popup = UiSystem::ShowScreen<ShopPurchaseSuccessPopup>([&](ShopPurchaseSuccessPopup& shown) {
        shown.Init(TransactionLocation::AchievementOffer, product, onRemoved);
    });
    // Without a popup nobody else would call onRemoved, and the screen would stay with its buttons
    // already off.
    if (!popup) onRemoved();
}

void AchievementOfferBuyScreen::OnPurchaseFail(const Purchases::PurchaseException* error) {
    ShowPurchaseLoadingScreen(nullptr);
    if (!error) return Close();
    const auto close = [self = Ref(this)] {
        if (self) self->Close();
    };
    const auto* popup = UiSystem::ShowScreen<ShopPurchaseFailPopup>(
        [&](ShopPurchaseFailPopup& shown) { shown.Init(error->what(), close); });
    // As after a success: a popup that didn't come can't close the screen.
    if (!popup) close();
}

void AchievementOfferBuyScreen::AnimatePurchase() {
    _rewardsAnimator->AnimateItems(_offerProduct->Rewards(), [self = Ref(this)] {
        if (self) self->Close();
    });
}

void AchievementOfferBuyScreen::Close() {
    _timeDisposable.End();
    // Taken out first, so that a second Close has no callback left to hand on.
    const Callback onClose = std::exchange(_onClose, {});
    UiSystem::CloseScreen(ShortTypeNameOf(*this), onClose);
}

void AchievementOfferBuyScreen::OnRemove() {
    _timeDisposable.End();
    // Comes before the loading screen is closed, as a purchase announced afterwards could open it
    // again.
    _disposable.Clear();
    ShowPurchaseLoadingScreen(nullptr);
}
