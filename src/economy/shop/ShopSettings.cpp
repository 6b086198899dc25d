#include "economy/shop/ShopSettings.h"

#include "economy/shop/ProductPackageDefinition.h"
#include "engine/assets/Assets.h"

REGISTER_ASSET(ShopSettings);

float ShopSettings::ReferencePrice(const RewardDefinition& reward) const {
    const auto unit = std::ranges::find(referencePrices, reward.Type, &RewardReferencePrice::type);
    return unit == referencePrices.end() ? 0 : unit->price * float(reward.Amount);
}

float ShopSettings::ReferencePrice(const ProductPackageDefinition& product) const {
    float price = 0;
    for (const RewardDefinition& reward : product.Rewards()) price += ReferencePrice(reward);
    return price;
}
