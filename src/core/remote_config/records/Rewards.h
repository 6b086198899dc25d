#pragma once
#include "core/remote_config/IConfigModel.h"

namespace Tamber::Data::Remote::Config::Model {

// What the player gets: so many of one kind, or seconds of it.
class RCM_Reward : public IConfigModel {
    COLUMNS((std::string, type, Type), (int, amount, Amount))
};

// What a chest is worth in all, drawn between the two.
class RCM_RewardAmountPerChest : public IConfigModel {
    COLUMNS((int, minReward, MinReward), (int, maxReward, MaxReward))
};

// One kind of thing that a chest may hold, how likely it is and what it takes of the chest's worth.
class RCM_RewardWeight : public IConfigModel {
    COLUMNS((std::string, type, Type), (int, minLevel, MinLevel), (int, count, Count), (float, weight, Weight),
            (int, costPerUnit, CostPerUnit), (int, timeInSeconds, TimeInSeconds))
};

// A chest whose contents are fixed.
class RCM_PredefinedChests : public IConfigModel {
    COLUMNS((std::vector<const RCM_Reward*>, predefinedChest, PredefinedChest))
};

// The rewards of one day.
class RCM_PredefinedRewards : public IConfigModel {
    COLUMNS((std::vector<const RCM_Reward*>, predefinedRewards, PredefinedRewards))
};

// How the contents of a kind of chest are rolled: the first chests are fixed, the later ones random.
class RCM_ChestReward : public IConfigModel {
    COLUMNS((int, coinsMultipleValue, CoinsMultipleValue),
            (std::vector<const RCM_RewardAmountPerChest*>, rewardAmountPerChest, RewardAmountPerChest),
            (std::vector<const RCM_RewardWeight*>, chestRewards, ChestRewards),
            (std::vector<const RCM_PredefinedChests*>, predefinedRewards, PredefinedRewards))
};

}  // namespace Tamber::Data::Remote::Config::Model
