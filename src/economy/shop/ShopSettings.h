#pragma once
#include "economy/rewards/ERewardType.h"
#include "engine/scene/DataAsset.h"

class ProductPackageDefinition;
struct RewardDefinition;

// What one unit of a reward is worth beside the others.
struct RewardReferencePrice {
    ERewardType type = ERewardType::None;
    float price = 0;
    FIELDS(type, price)
};

// By what a purchase's price is shared out among its rewards, for analytics.
class ShopSettings : public DataAsset {
public:
    float ReferencePrice(const RewardDefinition& reward) const;  // 0 for a type without one
    float ReferencePrice(const ProductPackageDefinition& product) const;

    FIELDS(referencePrices)

private:
    std::vector<RewardReferencePrice> referencePrices;
};
