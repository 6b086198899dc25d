#pragma once
#include "economy/shop/ProductPackageDefinition.h"

class RemoteSettingsSystem;

// Everything that the game sells, and which of it the shop and its special offers show. Made anew whenever the
// configuration changes.
class ProductsSettings {
public:
    ProductsSettings(const RemoteSettingsSystem& remoteSettings, std::string_view recordId);

    const std::vector<SharedProduct>& DefaultShop() const { return _defaultShop; }
    const std::vector<SharedProduct>& AllProductsList() const { return _allProductsList; }
    const std::vector<SharedProduct>& AlternativeToOfferProducts() const { return _alternativeToOfferProducts; }

    // Each of these may be none.
    const SharedProduct& NoAdsProduct() const { return _noAdsProduct; }
    const SharedProduct& NoAdsBoostedProduct() const { return _noAdsBoostedProduct; }
    const SharedProduct& BeginnersProduct() const { return _beginnersProduct; }
    const SharedProduct& StarterProduct() const { return _starterProduct; }
    const SharedProduct& PayerProduct() const { return _payerProduct; }
    const SharedProduct& ConversionProduct() const { return _conversionProduct; }

    SharedProduct GetProduct(std::string_view productId) const;  // by its id in the store

private:
    using RCM_Product = ProductPackageDefinition::RCM_Product;

    SharedProduct GetProduct(const RCM_Product* row) const;
    std::vector<SharedProduct> AddProductsToShop(const std::vector<const RCM_Product*>& rows) const;

    std::vector<SharedProduct> _allProductsList, _defaultShop, _alternativeToOfferProducts;
    SharedProduct _noAdsProduct, _noAdsBoostedProduct, _beginnersProduct, _starterProduct, _payerProduct,
        _conversionProduct;
};
