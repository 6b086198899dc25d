#include "economy/shop/ShopData.h"

#include "core/time/GameTime.h"
#include "economy/shop/ProductPackageDefinition.h"

bool Offer::Expired() const { return amount == 0 || (time.end > 0 && GameTime::HasPassed(time.end)); }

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

void ShopData::SetCurrentOffer(std::optional<Offer> offer) {
    _currentOffer = std::move(offer);
    SetDirty();
}

void ShopData::CreateCurrentOffer(const ProductPackageDefinition& product) {
    Offer offer{
        .amount = product.AvailableAmount(), .packageId = product.PackageId(), .productId = product.ProductId()};
    if (product.ExpirationTimeSecs() > 0)
        offer.time.end = GameTime::CurrentGameTimeTimestamp() + product.ExpirationTimeSecs();
    SetCurrentOffer(std::move(offer));
}

void ShopData::OfferPurchased() {
    if (!_currentOffer || _currentOffer->amount <= 0) return;
    --_currentOffer->amount;
    SetDirty();
}

void ShopData::DebugResetData() {
    _boughtPackages.clear();
    _hasNoAdsElsewhere = false;
    SetCurrentOffer(std::nullopt);
}
