#include "economy/shop/ShopData.h"

void ShopData::SetCurrentOffer(std::optional<Offer> offer) {
    _currentOffer = std::move(offer);
    SetDirty();
}

void ShopData::AddProductAsBought(std::string_view packageId, std::string_view productId) {
    auto bought = std::ranges::find_if(_boughtPackages, [&](const ProductData& product) {
        return product.packageId == packageId && product.productId == productId;
    });
    if (bought == _boughtPackages.end())
        bought = _boughtPackages.insert(bought, {std::string(packageId), std::string(productId)});
    ++bought->amount;
    SetDirty();
}

int ShopData::GetPurchasedAmount(std::string_view packageId) const {
    const auto bought = std::ranges::find(_boughtPackages, packageId, &ProductData::packageId);
    return bought == _boughtPackages.end() ? 0 : bought->amount;
}

void ShopData::InternalReset() {
    _boughtPackages.clear();
    _currentOffer.reset();
}
