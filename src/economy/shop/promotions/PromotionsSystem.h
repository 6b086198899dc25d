#pragma once
#include "core/services/AssetSystem.h"
#include "economy/shop/ProductsSettings.h"

class PlayerDataSystem;
class RemoteSettingsSystem;
class ShopData;
struct GivenTime;

// What the shop sells, and the special offers, one after the other: the starter's for a new player; then one to win
// over who let it pass, or those for who buys.
class PromotionsSystem : public AssetSystem {
public:
    using Products = std::vector<SharedProduct>;

    // --- what the shop shows
    Products GetCurrentOfferPackages() const;
    Products GetDefaultShopPackages() const;  // without what can't be bought any more
    Products GetTimeLimitedOffers() const;

    // --- what there is
    const ::ProductsSettings& ProductsSettings() const { return *_productsSettings; }
    Products GetAllProducts() const { return GetAllProducts(_productsSettings->AllProductsList()); }
    Products GetAllInAppProducts() const { return GetInAppProducts(_productsSettings->AllProductsList()); }
    static Products GetAllProducts(const Products& list);    // those that are valid
    static Products GetInAppProducts(const Products& list);  // and sold for money
    SharedProduct GetProductByPackageId(std::string_view packageId) const;
    bool IsProductConsumed(const ProductPackageDefinition& product) const;  // bought as often as it can be

    // --- a game without ads between its screens
    bool HasBoughtNoAds() const;
    static bool ShouldHaveNoAdds(float price);  // a bundle of that price has it as well

    // --- the running offer
    Subject<SharedProduct>& OfferGenerated() { return onOfferGenerated; }
    Subject<SharedProduct>& OfferExpired() { return onOfferExpired; }  // none when the catalogue has lost its product
    void OfferPurchased();

    // --- for testers
    void DebugResetData();
    void DebugExpireCurrentOfferByTime();

    void OnAllSystemsReady() override;
    void _OnApplicationQuit() override { _disposable.Clear(); }
    void OnGameDestroy() override;

    FIELDS(_playerDataSystem, _remoteSettings)

private:
    void CheckOfferExpiration();
    void FollowClock(GivenTime time);
    void GenerateNewOffer();
    SharedProduct PickNewProductOffer();
    void SetTime(const GivenTime& time);

    SharedProduct GetProductFromOffer();
    bool SetupOffer(const SharedProduct& product);
    void UpdateProductsSettings();
    void RenameOffer(const ::ProductsSettings& newSettings);

    Link<PlayerDataSystem> _playerDataSystem;
    Link<RemoteSettingsSystem> _remoteSettings;

    ShopData* _shopData = nullptr;
    std::unique_ptr<::ProductsSettings> _productsSettings;
    SharedProduct _currentProduct;  // of the running offer
    Subject<SharedProduct> onOfferExpired, onOfferGenerated;
    Subscriptions _disposable;
};
