#pragma once
#include "economy/shop/ProductPackageDefinition.h"
#include "ui/screens/UiScreen.h"

class AchievementOfferData;
class Animator;
class Label;
class Picture;
class RewardsAnimator;
class ShopPurchaseLoading;
class UiButton;
namespace Purchases {
class PurchaseSystem;
struct PurchaseException;
}  // namespace Purchases

// One reward of the offer.
class AchievementOfferBuyScreenReward : public Component {
public:
    void Init(ERewardType type, int amount);
    void UpdateAmount(int amount);  // as soon as it has jumped

    ERewardType Type() const { return _type; }

    FIELDS(_image, _endlessSign, _amount, _animator)
    METHODS(OnUpdateValue)

private:
    void OnUpdateValue();

    Link<Picture> _image;
    Link<SceneObject> _endlessSign;
    Link<Label> _amount;
    Link<Animator> _animator;
    ERewardType _type = ERewardType::None;
    int _newAmount = 0;
};

// The bargain that golden tickets unlock: all that is in it, what it would cost otherwise, and how long it can be had.
class AchievementOfferBuyScreen : public UiScreen {
public:
    using Callback = std::function<void()>;

    void Init(AchievementOfferData& data, SharedProduct initialProduct, SharedProduct offerProduct, bool animated,
              Callback onClose);

    // What twice the price looks like, written as the store writes its own: "$9.98" for "$4.99".
    static std::string DoublePriceText(std::string_view localizedPrice, float price);

    FIELDS_OF(UiScreen, _coinsTemplate, _rewardTemplate, _rewardsAnimator, _animator, _coinsRoot, _powerUpsRoot,
              _boostersRoot, _timer, _fakeBuyButtonLabel, _buyButtonLabel, _closeButton, _buyButton)
    METHODS(OnPopupHidden, UpdateRewards)

protected:
    void OnRemove() override;

private:
    void FillProduct(bool animated);
    void FillRewards(const ProductPackageDefinition& product);
    SceneObject& GetRootByType(ERewardType type) const;
    void UpdateRewards();
    void UpdateExpirationTime();

    // --- buying it
    void Buy();
    void OnPopupHidden();
    void ShowPurchaseLoadingScreen(const SharedProduct& inProcess);
    void OnPurchaseSuccess(const SharedProduct& product);
    void OnPurchaseFail(const Purchases::PurchaseException* error);
    void AnimatePurchase();
    void Close();

    Link<AchievementOfferBuyScreenReward> _coinsTemplate, _rewardTemplate;
    Link<RewardsAnimator> _rewardsAnimator;
    Link<Animator> _animator;
    Link<SceneObject> _coinsRoot, _powerUpsRoot, _boostersRoot;
    Link<Label> _timer, _fakeBuyButtonLabel, _buyButtonLabel;
    Link<UiButton> _closeButton, _buyButton;

    AchievementOfferData* _data = nullptr;
    SharedProduct _initialProduct, _offerProduct;
    std::vector<Ref<AchievementOfferBuyScreenReward>> _rewards;
    Purchases::PurchaseSystem* _purchaseSystem = nullptr;
    Ref<ShopPurchaseLoading> _purchaseLoading;
    Callback _onClose;
    Subscription _timeDisposable;
    Subscriptions _disposable;
};
