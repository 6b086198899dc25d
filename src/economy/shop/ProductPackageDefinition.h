#pragma once
#include "engine/data/FieldTable.h"

namespace Tamber::Data::Remote::Config::Model {
class RCM_Product;
}

enum class OfferTag { Invalid = -2, None = -1, Offer = 0, BestOffer = 1, MostPopular = 2 };
ENUM_NAMES(OfferTag, Invalid, None, Offer, BestOffer, MostPopular)

// One thing that the game sells.
class ProductPackageDefinition {
public:
    using RCM_Product = Tamber::Data::Remote::Config::Model::RCM_Product;

    explicit ProductPackageDefinition(const RCM_Product& remotePackage) : _remotePackage(&remotePackage) {}

    const std::string& PackageId() const;
    const std::string& ProductId() const;  // in the store
    float Price() const;
    bool IsInAppPurchase() const { return !ProductId().empty(); }  // else it costs coins

    // Invalid, with an error in debug builds, for any other text.
    static OfferTag GetTagFromName(std::string_view name);

private:
    const RCM_Product* _remotePackage;
};
