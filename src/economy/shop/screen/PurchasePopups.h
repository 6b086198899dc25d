#pragma once
#include "economy/currencies/TransactionInfo.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "ui/screens/CloseButtonPopup.h"

class Animator;
class ChestRewardItemUI;
class Label;
class RectTransform;

// What the player sees while the store works, and how it ended. Features may have their own instead.

class ShopPurchaseLoading : public UiScreen {
public:
    FIELDS_OF(UiScreen)

protected:
    void OnInitCanvas() override;
    void OnRemove() override;
};

class ShopPurchaseSuccessPopup : public CloseButtonPopup {
public:
    using CloseButtonPopup::Init;
    void Init(TransactionLocation location, SharedProduct product, std::function<void()> onRemoved);

    FIELDS_OF(CloseButtonPopup, _animator, _rewardsRoot, _rewardTemplate)

protected:
    virtual void InitUi();
    void OnShow() override;

    TransactionLocation _location{};
    SharedProduct _product;
    Link<Animator> _animator;

private:
    void AddRewards();
    void PopRewards() const;

    Link<RectTransform> _rewardsRoot;
    Link<ChestRewardItemUI> _rewardTemplate;
};

class ShopPurchaseFailPopup : public CloseButtonPopup {
public:
    using CloseButtonPopup::Init;
    void Init(std::string_view failReason, std::function<void()> onClose);  // a term, or a text as it stands

    FIELDS_OF(CloseButtonPopup, _description)

private:
    Link<Label> _description;
};
