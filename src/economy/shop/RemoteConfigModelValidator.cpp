#include "economy/shop/RemoteConfigModelValidator.h"

#include "core/remote_config/RemoteConfigModel.h"
#include "core/remote_config/records/Products.h"
#include "economy/rewards/RewardDefinition.h"
#include "economy/shop/ProductPackageDefinition.h"

using namespace Tamber::Data::Remote::Config::Model;

REGISTER_ASSET(RemoteConfigModelValidator);

std::string RemoteConfigModelValidator::ValidateModel(const RemoteConfigModel& model) const {
    if (std::string problem = ValidateRewards(model); !problem.empty()) return problem;
    if (std::string problem = ValidateProducts(model); !problem.empty()) return problem;
    return std::string(EverythingIsOkMsg);
}

std::string RemoteConfigModelValidator::ValidateRewards(const RemoteConfigModel& model) {
    for (const RCM_Reward* reward : model.GetConfigModel<RCM_Reward>().All())
        if (RewardDefinition::GetRewardTypeFromName(reward->Type()) == ERewardType::None)
            return "Reward: " + reward->Id() + " has invalid type";
    return {};
}

std::string RemoteConfigModelValidator::ValidateProducts(const RemoteConfigModel& model) {
    for (const RCM_Product* product : model.GetConfigModel<RCM_Product>().All())
        if (ProductPackageDefinition::GetTagFromName(product->OfferTag()) == OfferTag::Invalid)
            return "Product: " + product->Id() + " has invalid offerTag";
    return {};
}
