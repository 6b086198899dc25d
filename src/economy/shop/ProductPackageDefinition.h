#pragma once
#include <memory>
#include <vector>

#include "economy/rewards/RewardDefinition.h"
#include "engine/data/FieldTable.h"

namespace Tamber::Data::Remote::Config::Model {
class RCM_Offer;
class RCM_Product;
}  // namespace Tamber::Data::Remote::Config::Model

enum class OfferTag { Invalid = -2, None = -1, Offer = 0, BestOffer = 1, MostPopular = 2 };
ENUM_NAMES(OfferTag, Invalid, None, Offer, BestOffer, MostPopular)

enum class LayoutType { Big, Small };
ENUM_NAMES(LayoutType, Big, Small)

// A product sold for a while under another id of the store.
struct ProductOfferDefinition {
    const Tamber::Data::Remote::Config::Model::RCM_Offer* _remote;
};

// One thing that the game sells: a package of rewards, for money or for coins. While one of its offers is active, the
// store sells that in its place.
class ProductPackageDefinition {
public:
    using RCM_Product = Tamber::Data::Remote::Config::Model::RCM_Product;

    explicit ProductPackageDefinition(const RCM_Product& remotePackage);

    const std::string& PackageId() const;
    const std::string& ProductId() const;             // in the store
    bool IsSoldAs(std::string_view productId) const;  // with one of its offers or without
    bool IsInAppPurchase() const;                     // for money; else it costs coins
    bool IsValid() const { return !_disabledByServer; }
    const std::string& Name() const;
    const std::string& Description() const;
    ::OfferTag OfferTag() const { return _offerTag; }
    ::LayoutType LayoutType() const;

    // --- what it costs
    float Price() const;                            // in coins; of an in-app product, where there is no store
    std::string GetLocalizedProductPrice() const;   // "$4.99"
    std::string GetOriginalLocalizedPrice() const;  // without the active offer
    float GetProductPrice() const;                  // in the store's currency

    // --- what it gives
    const std::vector<RewardDefinition>& Rewards() const { return _rewards; }
    int GetAmount(ERewardType type) const;  // of the first reward of that type
    void AddReward(ERewardType type, int amount) { _rewards.emplace_back(type, amount); }
    void RemoveReward(ERewardType type);

    // --- how often, and how long
    int AvailableAmount() const;
    bool HasLimitedAmount() const { return AvailableAmount() > 0; }
    std::int64_t ExpirationTimeSecs() const;  // the length of a promotion of it; 0 or below without end
    std::int64_t CurrentExpirationTimeSecs() const { return _currentExpirationTimeSecs; }  // game time, or -1
    void Setup(std::int64_t expirationTimeSecs) { _currentExpirationTimeSecs = expirationTimeSecs; }
    void ResetExpirationTime() { _currentExpirationTimeSecs = -1; }
    bool IsTimeLimited() const { return _currentExpirationTimeSecs > 0; }

    // --- its offers
    const std::vector<ProductOfferDefinition>& OfferProducts() const { return _offers; }
    bool HasOffers() const { return !_offers.empty(); }
    void ActivateOffer(int index);  // one that doesn't exist changes nothing
    void DeactivateOffer();
    bool IsOfferActive() const { return _selectedOffer >= 0; }

    // Invalid or Big, with an error in debug builds, for any other text.
    static ::OfferTag GetTagFromName(std::string_view name);
    static ::LayoutType GetLayoutTypeFromName(std::string_view name);

private:
    const Tamber::Data::Remote::Config::Model::RCM_Offer* ActiveOffer() const;

    const RCM_Product* _remotePackage;
    std::vector<RewardDefinition> _rewards;
    std::vector<ProductOfferDefinition> _offers;
    ::OfferTag _offerTag;
    int _selectedOffer = -1;
    std::int64_t _currentExpirationTimeSecs = -1;
    bool _disabledByServer = false;
};

// Kept by all who show it or wait for it to be paid: the catalogue may be replaced meanwhile.
using SharedProduct = std::shared_ptr<ProductPackageDefinition>;
