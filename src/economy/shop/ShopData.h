#pragma once
#include <vector>

#include "core/persistence/PersistentBaseData.h"
#include "core/time/GivenTime.h"

class ProductPackageDefinition;

struct ProductData {
    std::string packageId, productId;
    int amount = 0;  // how many times it was bought
    FIELDS(packageId, productId, amount)
};

// A promotion of one product, for a while or a number of purchases.
struct Offer {
    int amount = -1;            // purchases left; below 0 without limit
    GivenTime time{.end = -1};  // 0 or below without limit
    std::string packageId, productId;
    FIELDS(amount, (time.end, "expiryTimeStampSecs"), packageId, productId, (time.setBack, "setBackSecs"))

    bool Expired() const;
};

// What the player bought in the shop, and the offer that is running for them.
class ShopData : public PersistentBaseData {
public:
    const std::vector<ProductData>& BoughtPackages() const { return _boughtPackages; }
    void AddProductAsBought(std::string_view packageId, std::string_view productId);
    int GetPurchasedAmount(std::string_view packageId) const;
    bool HasNoAdsElsewhere() const { return _hasNoAdsElsewhere; }  // paid for on another device or an earlier install
    void SetHasNoAdsElsewhere() { Change(_hasNoAdsElsewhere, true); }

    // --- the running offer
    const std::optional<Offer>& CurrentOffer() const { return _currentOffer; }
    void SetCurrentOffer(std::optional<Offer> offer);
    void CreateCurrentOffer(const ProductPackageDefinition& product);  // it begins now
    void OfferPurchased();

    void DebugResetData();
    void InternalReset() override { DebugResetData(); }

    FIELDS(_boughtPackages, _currentOffer, _hasNoAdsElsewhere)

private:
    std::vector<ProductData> _boughtPackages;
    std::optional<Offer> _currentOffer;
    bool _hasNoAdsElsewhere = false;
};
