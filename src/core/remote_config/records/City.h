#pragma once
#include "core/remote_config/records/Rewards.h"

namespace Tamber::Data::Remote::Config::Model {

// Which buildings a won level offers, and what placing one gives.
class RCM_BuildingSelectionSettings : public IConfigModel {
    COLUMNS((std::vector<std::string>, buildingChances, BuildingChances),
            (std::vector<std::string>, defaultReward, DefaultReward),
            (std::vector<std::string>, specialReward, SpecialReward),
            (std::vector<std::string>, premiumReward, PremiumReward), (bool, rV, RV), (bool, rewards, Rewards))
};

// Which catalogues of buildings and citizens the city uses.
class RCM_CitySettings : public IConfigModel {
    COLUMNS((std::string, buildingSettingsId, BuildingSettingsId), (std::string, citizenSettingsId, CitizenSettingsId))
};

// Whether buildings may be kept and placed later.
class RCM_FrictionLessMeta : public IConfigModel {
    COLUMNS((bool, isAvailable, IsAvailable), (bool, isSkipMetaAvailable, IsSkipMetaAvailable))
};

// A find on the map, and where it lies from the city.
class RCM_PointOfInterestRewards : public IConfigModel {
    COLUMNS((std::vector<const RCM_Reward*>, rewards, Rewards), (std::string, chestType, ChestType),
            (int, ruleDistance, RuleDistance), (std::vector<int>, ruleDirection, RuleDirection))
};

// The finds around the city: the first ones in their order, then random ones.
class RCM_PointOfInterest : public IConfigModel {
    COLUMNS((std::vector<const RCM_PointOfInterestRewards*>, predefinedRewards, PredefinedRewards),
            (std::vector<int>, ruleRandomDistance, RuleRandomDistance),
            (std::vector<const RCM_PointOfInterestRewards*>, randomRewards, RandomRewards), (int, cooldown, Cooldown),
            (int, maxRewardsAmount, MaxRewardsAmount))
};

}  // namespace Tamber::Data::Remote::Config::Model
