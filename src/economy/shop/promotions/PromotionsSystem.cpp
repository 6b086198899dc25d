/*
 * Runs one special offer at a time and answers what the shop can sell. The offer itself is saved
 * in ShopData as ids, an amount and times, while _currentProduct is the matching object of the
 * present catalogue; the two must be kept in step, and the product may be null when the catalogue
 * no longer has it. A check once a second ends an offer and picks the next, telling listeners of
 * both. When the remote settings change, the saved offer is first renamed to fit the new catalogue
 * and then matched again. OnAllSystemsReady must have run before the offers or product lists are
 * used.
 */
#include "economy/shop/promotions/PromotionsSystem.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "economy/shop/ShopData.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "engine/streams/Timers.h"
#include "game/player/PlayerDataSystem.h"
#include "services/ads/AdsSystem.h"

REGISTER_ASSET(PromotionsSystem);

// --- the run

void PromotionsSystem::OnAllSystemsReady() {
    _productsSettings = std::make_unique<::ProductsSettings>(*_remoteSettings, RemoteSettingsSystem::RCMDefaultId);
    _shopData = &_playerDataSystem->PlayerData()->ShopData();
    // Needs both the catalogue and the shop data set above, and must precede the first check,
    // which takes the offer's length from this product.
    _currentProduct = GetProductFromOffer();

    _disposable.Clear();
    _disposable += ServiceLocator::GetService<Purchases::PurchaseSystem>()->ProductPurchased().Subscribe(
        [this](const SharedProduct& product) {
            if (_currentProduct && product->PackageId() == _currentProduct->PackageId()) OfferPurchased();
        });
    CheckOfferExpiration();
    // Runs on unscaled time, so a changed time scale in the game doesn't slow down the end of an
    // offer.
    _disposable += Timers::Every(
        1, [this] { CheckOfferExpiration(); }, TimerClock::Unscaled);
    _disposable += _remoteSettings->OnRemoteSettingsUpdated().Subscribe([this] { UpdateProductsSettings(); });
}

void PromotionsSystem::OnGameDestroy() {
    // Stops the timer and the listeners first, as their callbacks use the settings and the shop
    // data that are let go below.
    _disposable.Clear();
    _currentProduct.reset();
    _productsSettings.reset();
    _shopData = nullptr;
}

// --- one offer after the other

void PromotionsSystem::CheckOfferExpiration() {
    const auto& offer = _shopData->CurrentOffer();
    if (offer) {
        // The clock is corrected before the expiry test, so that the test doesn't rest on an end
        // time that is too far off.
        FollowClock(offer->time);
        if (!offer->Expired()) return;
        // Goes out before the next offer is made, while _currentProduct is still the old one. The
        // tooltip can so hide the old bubble before it hears of the new offer, which it ignores
        // while one is showing.
        onOfferExpired.Emit(_currentProduct);
    }
    GenerateNewOffer();
}

// A clock that was ahead when it began, or has been set back since, would make it last for long.
void PromotionsSystem::FollowClock(GivenTime time) {
    // Without a product the length is unknown, and the saved times are left alone.
    const std::int64_t length = _currentProduct ? _currentProduct->ExpirationTimeSecs() : 0;
    if (length > 0 && time.FollowClock(length)) SetTime(time);
}

// Requires a current offer. Saves a changed copy and passes the new end to the product too, as the
// tooltip counts down from the product and not from the saved offer.
void PromotionsSystem::SetTime(const GivenTime& time) {
    Offer offer = *_shopData->CurrentOffer();
    offer.time = time;
    _shopData->SetCurrentOffer(std::move(offer));
    if (_currentProduct) _currentProduct->Setup(time.end);
}

void PromotionsSystem::GenerateNewOffer() {
    const SharedProduct product = PickNewProductOffer();
    // Without a candidate nothing is saved or announced, and the next check tries again.
    if (!product) return;
    _shopData->CreateCurrentOffer(*product);
    _currentProduct = product;
    // The end is read back from the offer just saved, so the product and the save agree on it.
    product->Setup(_shopData->CurrentOffer()->time.end);
    onOfferGenerated.Emit(product);
}

// Chooses by what has just ended. No offer yet: the starter. A starter that ended with an amount
// of 1: the conversion product. A starter with an amount of 0, or any other package: the payer
// product.
SharedProduct PromotionsSystem::PickNewProductOffer() {
    const SharedProduct& starter = _productsSettings->StarterProduct();
    const auto& ended = _shopData->CurrentOffer();
    if (!ended) return starter;

    // The ended product stays in the catalogue, so its old end time must not linger on it.
    if (_currentProduct) _currentProduct->ResetExpirationTime();
    const bool wasLeft = starter && ended->packageId == starter->PackageId() && ended->amount > 0;
    if (!wasLeft) return _productsSettings->PayerProduct();
    const SharedProduct& conversion = _productsSettings->ConversionProduct();
    if (conversion) conversion->DeactivateOffer();
    return conversion;
}

void PromotionsSystem::OfferPurchased() { _shopData->OfferPurchased(); }

// --- a saved offer in a catalogue that may have changed

SharedProduct PromotionsSystem::GetProductFromOffer() {
    // From here on there is a saved offer, which SetupOffer relies on.
    if (!_shopData->CurrentOffer()) return nullptr;
    for (const SharedProduct& product : {_productsSettings->StarterProduct(), _productsSettings->ConversionProduct(),
                                         _productsSettings->PayerProduct()})
        if (product && SetupOffer(product)) return product;
    return nullptr;
}

// Matches by package id, the lasting link between save and catalogue. The store's product id may
// have changed since; it is then brought up to date in the save. The end time is kept, so a match
// never prolongs the offer.
bool PromotionsSystem::SetupOffer(const SharedProduct& product) {
    Offer offer = *_shopData->CurrentOffer();
    if (offer.packageId != product->PackageId()) return false;
    if (offer.productId != product->ProductId()) {
        offer.productId = product->ProductId();
        product->ActivateOffer(0);
        _shopData->SetCurrentOffer(offer);
    }
    product->Setup(offer.time.end);
    return true;
}

void PromotionsSystem::UpdateProductsSettings() {
    auto settings = std::make_unique<::ProductsSettings>(*_remoteSettings, RemoteSettingsSystem::RCMDefaultId);
    // Has to run while _productsSettings is still the old catalogue, since the role of the saved
    // package is looked up there.
    RenameOffer(*settings);
    _productsSettings = std::move(settings);
    _currentProduct = GetProductFromOffer();
}

// The offer goes on with what now has the role of its product.
void PromotionsSystem::RenameOffer(const ::ProductsSettings& newSettings) {
    if (!_shopData->CurrentOffer()) return;
    using Role = const SharedProduct& (::ProductsSettings::*)() const;
    // Pointers to getters, so that the same role can be read from the old and the new catalogue.
    constexpr Role kRoles[] = {&::ProductsSettings::BeginnersProduct, &::ProductsSettings::StarterProduct,
                               &::ProductsSettings::ConversionProduct};
    Offer offer = *_shopData->CurrentOffer();
    for (const Role role : kRoles) {
        const SharedProduct &before = (*_productsSettings.*role)(), &now = (newSettings.*role)();
        if (!before || before->PackageId() != offer.packageId) continue;
        // The role is empty now: the saved ids stay, and GetProductFromOffer may then find no
        // product for them.
        if (!now) return;
        offer.packageId = now->PackageId();
        offer.productId = now->ProductId();
        return _shopData->SetCurrentOffer(std::move(offer));
    }
}

// --- what the shop shows

PromotionsSystem::Products PromotionsSystem::GetCurrentOfferPackages() const {
    // May hold nulls, for instance when no offer is running; GetAllProducts takes them out.
    Products products{_productsSettings->BeginnersProduct(), _currentProduct};
    const Products& others = _productsSettings->AlternativeToOfferProducts();
    products.insert(products.end(), others.begin(), others.end());
    return GetAllProducts(products);
}

PromotionsSystem::Products PromotionsSystem::GetDefaultShopPackages() const {
    Products products = GetInAppProducts(_productsSettings->DefaultShop());
    // The list has been through GetAllProducts by now, so no entry is null here.
    std::erase_if(products, [this](const SharedProduct& product) { return IsProductConsumed(*product); });
    return products;
}

PromotionsSystem::Products PromotionsSystem::GetTimeLimitedOffers() const {
    Products products = GetCurrentOfferPackages();
    std::erase_if(products, [](const SharedProduct& product) { return !product->IsTimeLimited(); });
    return products;
}

// Filters a copy and keeps the order. The null test comes first, and the other filters build on it
// when they dereference.
PromotionsSystem::Products PromotionsSystem::GetAllProducts(const Products& list) {
    Products valid = list;
    std::erase_if(valid, [](const SharedProduct& product) { return !product || !product->IsValid(); });
    return valid;
}

PromotionsSystem::Products PromotionsSystem::GetInAppProducts(const Products& list) {
    Products inApp = GetAllProducts(list);
    std::erase_if(inApp, [](const SharedProduct& product) { return !product->IsInAppPurchase(); });
    return inApp;
}

SharedProduct PromotionsSystem::GetProductByPackageId(std::string_view packageId) const {
    for (const SharedProduct& product : _productsSettings->AllProductsList())
        if (product->IsValid() && product->PackageId() == packageId) return product;
    return nullptr;
}

// With 1 available, the first purchase uses it up; a product without a limit is never consumed.
bool PromotionsSystem::IsProductConsumed(const ProductPackageDefinition& product) const {
    return product.HasLimitedAmount() &&
           _shopData->GetPurchasedAmount(product.PackageId()) >= product.AvailableAmount();
}

// --- a game without ads

bool PromotionsSystem::HasBoughtNoAds() const {
    const auto endsThem = [this](const ProductData& bought) {
        // A purchase counts only if the catalogue still has its package as a valid product sold
        // for money.
        const SharedProduct product = GetProductByPackageId(bought.packageId);
        if (!product || !product->IsInAppPurchase()) return false;
        if (product == _productsSettings->NoAdsProduct() || product == _productsSettings->NoAdsBoostedProduct())
            return true;
        // A single reward doesn't count at any price. The price is the catalogue's present one,
        // not what was paid.
        return product->Rewards().size() > 1 && ShouldHaveNoAdds(product->Price());
    };
    // Without shop data, before the start or after the game is destroyed, the answer is false.
    return _shopData && (_shopData->HasNoAdsElsewhere() || std::ranges::any_of(_shopData->BoughtPackages(), endsThem));
}

bool PromotionsSystem::ShouldHaveNoAdds(float price) {
    // The threshold itself counts: were it 10, a price of 10 would be enough and 9.99 would not.
    return price >= ServiceLocator::GetService<Corvex::AdsSystem>()->ShowNoAdsInBundleAboveXPrice();
}

// --- for testers

void PromotionsSystem::DebugResetData() {
    // Let go along with the saved offer, so that the shop doesn't go on listing its product.
    _currentProduct.reset();
    _shopData->DebugResetData();
}

void PromotionsSystem::DebugExpireCurrentOfferByTime() {
    constexpr int kSecondsLeft = 5;
    const auto& offer = _shopData->CurrentOffer();
    // An offer without an end time is left alone. The end is only moved close, so that expiry goes
    // through the regular check, with its events and the choice of a successor.
    if (offer && offer->time.end > 0) SetTime({.end = GameTime::CurrentGameTimeTimestamp() + kSecondsLeft});
}
