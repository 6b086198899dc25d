#pragma once
#include "core/remote_config/records/Rewards.h"

namespace Tamber::Data::Remote::Config::Model {

// A product sold for a while under another store id.
class RCM_Offer : public IConfigModel {
    COLUMNS((std::string, productId, ProductId), (int, amount, Amount), (int, expirationTime, ExpirationTime))
};

// One thing that the game sells, for money with a store id, else for coins.
class RCM_Product : public IConfigModel {
    COLUMNS((std::string, packageId, PackageId), (std::string, productId, ProductId), (float, price, Price),
            (std::string, name, Name), (std::string, description, Description),
            (std::vector<const RCM_Reward*>, rewards, Rewards), (std::string, offerTag, OfferTag),
            (std::vector<const RCM_Offer*>, offers, Offers), (int, amount, Amount),
            (int, expirationTime, ExpirationTime), (std::string, layoutType, LayoutType))
};

// Which products the shop shows, and which ones its special offers sell.
class RCM_ProductsSettings : public IConfigModel {
    COLUMNS((std::vector<const RCM_Product*>, defaultShop, DefaultShop),
            (std::vector<const RCM_Product*>, alternativeToOfferProducts, AlternativeToOfferProducts),
            (const RCM_Product*, noAdsProduct, NoAdsProduct),
            (const RCM_Product*, noAdsBoostedProduct, NoAdsBoostedProduct),
            (const RCM_Product*, begginersProduct, BegginersProduct),
            (const RCM_Product*, starterProduct, StarterProduct), (const RCM_Product*, payerProduct, PayerProduct),
            (const RCM_Product*, conversionProduct, ConversionProduct))
};

// What going on after a lost level costs, and gives.
class RCM_EgpSettings : public IConfigModel {
    COLUMNS((std::vector<const RCM_Product*>, products, Products))
};

// The free and the premium chest of the shop.
class RCM_ShopChest : public IConfigModel {
    COLUMNS((int, freeChestDailyAmount, FreeChestDailyAmount),
            (int, freeChestCooldownTimeSeconds, FreeChestCooldownTimeSeconds), (const RCM_Product*, product, Product),
            (const RCM_ChestReward*, freeChest, FreeChest), (const RCM_ChestReward*, premiumChest, PremiumChest))
};

}  // namespace Tamber::Data::Remote::Config::Model
