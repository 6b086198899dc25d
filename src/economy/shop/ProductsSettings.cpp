#include "economy/shop/ProductsSettings.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Products.h"

using Tamber::Data::Remote::Config::Model::RCM_ProductsSettings;

ProductsSettings::ProductsSettings(const RemoteSettingsSystem& remoteSettings, std::string_view recordId) {
    for (const RCM_Product* row : remoteSettings.GetAllProducts())
        _allProductsList.push_back(std::make_shared<ProductPackageDefinition>(*row));

    const auto* settings = remoteSettings.GetConfigModel<RCM_ProductsSettings>(recordId);
    if (!settings) {
        Log::Error(fmt::format("There are no products settings \"{}\": the shop is empty", recordId));
        return;
    }
    _defaultShop = AddProductsToShop(settings->DefaultShop());
    _alternativeToOfferProducts = AddProductsToShop(settings->AlternativeToOfferProducts());
    _noAdsProduct = GetProduct(settings->NoAdsProduct());
    _noAdsBoostedProduct = GetProduct(settings->NoAdsBoostedProduct());
    _beginnersProduct = GetProduct(settings->BegginersProduct());
    _starterProduct = GetProduct(settings->StarterProduct());
    _payerProduct = GetProduct(settings->PayerProduct());
    _conversionProduct = GetProduct(settings->ConversionProduct());
}

SharedProduct ProductsSettings::GetProduct(std::string_view productId) const {
    for (const SharedProduct& product : _allProductsList)
        if (product->ProductId() == productId) return product;
    return nullptr;
}

// What is referred to is found by its id in the store, so the lists can hold only what is sold for money.
SharedProduct ProductsSettings::GetProduct(const RCM_Product* row) const {
    return row ? GetProduct(row->ProductId()) : nullptr;
}

std::vector<SharedProduct> ProductsSettings::AddProductsToShop(const std::vector<const RCM_Product*>& rows) const {
    std::vector<SharedProduct> products;
    for (const RCM_Product* row : rows) {
        if (SharedProduct product = GetProduct(row))
            products.push_back(std::move(product));
        else if (DEBUG_BUILD)
            Log::Error("Product Not Found: " + (row ? row->ProductId() : ""));
    }
    return products;
}
