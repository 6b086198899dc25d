#include "economy/shop/purchases/PurchaseSystem.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/CoinsData.h"
#include "economy/rewards/RewardsSystem.h"
#include "economy/shop/ShopData.h"
#include "economy/shop/ShopSettings.h"
#include "economy/shop/purchases/PurchaseHistory.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/assets/Web.h"
#include "engine/base/Guard.h"
#include "engine/streams/Timers.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameSettings.h"
#include "presentation/audio/SoundsSystem.h"
#include "services/sdk/store/PurchaseDelivery.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/names/TransactionItem.h"
#include "ui/screens/CloseButtonPopup.h"
#include "ui/screens/UiSystem.h"

using namespace Purchases;
REGISTER_COMPONENT(PurchaseSystem);

namespace {
void Breadcrumb(std::string_view step, const ProductPackageDefinition& product, std::string_view more = "") {
    BreadcrumbsLogger::Log(fmt::format("[ProductManager:{} {} with product id {}{}", step, product.PackageId(),
                                       product.ProductId(), more));
}

int PriceInCoins(const ProductPackageDefinition& product) { return int(product.Price()); }

// Nobody in this run has said where it was bought.
TransactionInfo InfoOfEarlierRun() {
    return {.location = TransactionLocation::Store,
            .placement = Tracking::TransactionPlacement::iap,
            .subPlacement = Tracking::TransactionSubPlacement::shop_from_meta};
}
}  // namespace

void PurchaseSystem::Init(OnSystemInit onSystemInit) {
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
    _rewardsSystem = ServiceLocator::GetService<RewardsSystem>();
    _playerData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    _shopSettings = &ServiceLocator::GetService<GameSettings>()->ShopSettings();
    OnInit(onSystemInit);
}

void PurchaseSystem::OnAllSystemsReady() {
    _purchaseDelegate.Init(
        [this](const auto& product, const StoreProduct& bought) { OnBuyInAppSuccess(product, bought); },
        [this](const auto& product, const std::string& error) { OnBuyInAppFailed(product, error); });
    _disposable += UiSystem::OnScreenClosed().Subscribe([this](UiScreen* closed) {
        if (dynamic_cast<ShopScreen*>(closed)) OnShopClosed();
    });
    // Whoever removes all screens closes none.
    _disposable += UiSystem::OnScreenDeleted().Subscribe([this](UiScreen* deleted) {
        if (dynamic_cast<ShopScreen*>(deleted) && !UiSystem::GetStackedUiScreen<ShopScreen>()) OnShopClosed();
    });
}

std::shared_ptr<PurchaseResult> PurchaseSystem::Buy(const TransactionInfo& transactionInfo,
                                                    const SharedProduct& product) {
    const Purchase purchase{transactionInfo, product, std::make_shared<PurchaseResult>()};
    if (!product || !product->IsValid()) {
        BreadcrumbsLogger::Log("[ProductManager:Buy] Product invalid, review rewards");
        purchase.result->Fail(std::make_shared<InvalidProductException>());
        return purchase.result;
    }
    Breadcrumb("Buy] Buying", *product);
    if (!product->IsInAppPurchase()) {
        Timers::EndOfFrame([this, purchase] { BuyWithCoins(purchase); }).Forget();
    } else if (!Web::IsReachable()) {
        UiSystem::ShowScreen<NoConnectionPopup>();
        purchase.result->Fail(nullptr);
    } else if (_currentInAppPurchase) {
        purchase.result->Fail(std::make_shared<PreviousPurchaseIsNotFinishedException>());
    } else {
        _currentInAppPurchase = purchase;
        Timers::EndOfFrame([this] { BuyInApp(); }).Forget();
    }
    return purchase.result;
}

// --- for money

void PurchaseSystem::BuyInApp() {
    const Purchase purchase = *_currentInAppPurchase;
    _inAppPurchaseInProcess.Set(purchase.product);
    _gameTrackingSystem->TrackPurchaseStart(*purchase.product, purchase.info.location);
    _purchaseDelegate.Purchase(purchase.product);
}

// Also called for a purchase that an earlier run began, or has given already.
void PurchaseSystem::OnBuyInAppSuccess(const SharedProduct& product, const StoreProduct& bought) {
    if (!product) {
        Log::Error(fmt::format("{} was paid for, but there is no such product", bought.id));
        return OnBuyInAppFailed(nullptr, "ID_SHOP_PRODUCT_UNAVAILABLE");
    }
    bool isNew = false;
    PurchaseDelivery::Deliver(bought, [&] {
        isNew = true;
        GiveBought(product, bought);
    });
    if (!isNew && IsBeingBought(product)) OnBuyInAppFailed(product, "ID_SHOP_DUPLICATED_TRANSACTION");
}

void PurchaseSystem::GiveBought(const SharedProduct& product, const StoreProduct& bought) {
    const Purchase purchase = IsBeingBought(product)
                                  ? *std::exchange(_currentInAppPurchase, std::nullopt)
                                  : Purchase{InfoOfEarlierRun(), product, std::make_shared<PurchaseResult>()};
    Breadcrumb("OnBuyInAppSuccess] Buy success", *product);
    SoundsSystem::Play("buy_for_money");
    _gameTrackingSystem->TrackPurchaseCompleted(*product, purchase.info.location);
    TellResult(purchase);
    PurchaseHistory::AddPurchase(bought.id);
    FinishSuccessPurchase(purchase, &bought);
}

void PurchaseSystem::OnBuyInAppFailed(const SharedProduct& product, const std::string& error) {
    const auto purchase = std::exchange(_currentInAppPurchase, std::nullopt);
    if (product) {
        Breadcrumb("OnBuyInAppFailed] Buy failed", *product, " with error: " + error);
        _gameTrackingSystem->TrackPurchaseFailed(*product, (purchase ? purchase->info : InfoOfEarlierRun()).location);
    } else {
        BreadcrumbsLogger::Log("[ProductManager:OnBuyInAppFailed] Buy failed for null product");
    }
    _inAppPurchaseInProcess.Set(nullptr);
    if (purchase) purchase->result->Fail(std::make_shared<PurchaseException>(error));
}

bool PurchaseSystem::IsBeingBought(const SharedProduct& product) const {
    return _currentInAppPurchase && _currentInAppPurchase->product == product;
}

// --- for coins

void PurchaseSystem::BuyWithCoins(const Purchase& purchase) {
    if (CanPay(purchase)) return OnBuyWithCoinsSuccess(purchase);
    _gameTrackingSystem->TrackNoCoinsShow();
    PresentShopToBuyMissingCoins(purchase);
}

bool PurchaseSystem::CanPay(const Purchase& purchase) const {
    return _playerData->CoinsData().CanSpendCoins(PriceInCoins(*purchase.product));
}

// A shop that is open already will do.
void PurchaseSystem::PresentShopToBuyMissingCoins(const Purchase& purchase) {
    _waitingForCoins.push_back(purchase);
    if (!UiSystem::GetStackedUiScreen<ShopScreen>()) ShopScreen::Open(purchase.info, /*autoClose=*/true);
}

void PurchaseSystem::OnShopClosed() {
    for (const Purchase& purchase : std::exchange(_waitingForCoins, {})) {
        if (CanPay(purchase))
            OnBuyWithCoinsSuccess(purchase);
        else
            purchase.result->Fail(std::make_shared<NotEnoughCoinsException>());
    }
}

void PurchaseSystem::OnBuyWithCoinsSuccess(const Purchase& purchase) {
    SoundsSystem::Play("buy_for_coins");
    Breadcrumb("OnBuyWithCoinsSuccess] Buy success", *purchase.product);
    TellResult(purchase);
    FinishSuccessPurchase(purchase, nullptr);
}

// --- for both

// Whatever the caller makes of it, the player gets what was paid for.
void PurchaseSystem::TellResult(const Purchase& purchase) {
    Guard("the result of a purchase", [&] { purchase.result->Deliver(purchase.product); });
}

void PurchaseSystem::FinishSuccessPurchase(const Purchase& purchase, const StoreProduct* bought) {
    const ProductPackageDefinition& product = *purchase.product;
    const TransactionInfo info = bought ? purchase.info.ConvertToIap() : purchase.info;
    _playerData->ShopData().AddProductAsBought(product.PackageId(), bought ? bought->id : "");
    GiveRewards(product, info, bought);
    if (!bought) _playerData->CoinsData().SpendCoins(PriceInCoins(product), info, product.PackageId());
    Guard("a purchased product", [&] { _productPurchased.Emit(purchase.product); });
    if (bought && !_currentInAppPurchase) _inAppPurchaseInProcess.Set(nullptr);
}

// Each reward says what it cost: its share of the price, by what it is worth beside the others.
void PurchaseSystem::GiveRewards(const ProductPackageDefinition& product, const TransactionInfo& info,
                                 const StoreProduct* bought) {
    const std::vector<RewardDefinition> rewards = product.Rewards();
    const float price = bought ? float(bought->localizedPrice) : product.Price();
    const float allValue = _shopSettings->ReferencePrice(product);
    for (const RewardDefinition& reward : rewards) {
        const bool isShared = rewards.size() > 1 && allValue > 0;
        TransactionInfo paid = info.Copy();
        paid.purchaseInfo = PurchaseInfo{
            .localizedPrice = isShared ? price * (_shopSettings->ReferencePrice(reward) / allValue) : price,
            .currencyUsed = bought ? Tracking::TransactionCurrency::iap : Tracking::TransactionCurrency::coins};
        if (bought) {
            paid.purchaseInfo->transactionId = bought->transactionID;
            paid.purchaseInfo->isoCurrencyCode = bought->isoCurrencyCode;
        }
        Guard("a bought reward", [&] { _rewardsSystem->AddReward(reward, paid); });
    }
}
