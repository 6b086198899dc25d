#pragma once
#include "core/remote_config/records/Products.h"
#include "core/remote_config/records/Rewards.h"

namespace Tamber::Data::Remote::Config::Model {

// The golden tickets and the offer that they unlock.
class RCM_AchievementOffer : public IConfigModel {
    COLUMNS((int, expirationTime, ExpirationTime), (int, tiketsToBuy, TiketsToBuy),
            (std::vector<int>, ticketsByLabel, TicketsByLabel), (const RCM_Product*, normalPAckage, NormalPAckage),
            (const RCM_Product*, offerPackage, OfferPackage))
};

// How often the balloons come.
class RCM_BalloonReward : public IConfigModel {
    COLUMNS((int, spawnDelay, SpawnDelay))
};

// How often a bonus level may be played, and its coins.
class RCM_BonusFruitLevels : public IConfigModel {
    COLUMNS((int, specialBuildingsToUnlockFruitLevels, SpecialBuildingsToUnlockFruitLevels), (int, cooldown, Cooldown),
            (int, refreshCooldown, RefreshCooldown), (int, reward, Reward))
};

// How often the thief comes, and what catching it pays.
class RCM_CatchTheThief : public IConfigModel {
    COLUMNS((int, thiefCooldown, ThiefCooldown), (const RCM_Reward*, normalPackage, NormalPackage),
            (int, rvCoinsMultiplier, RvCoinsMultiplier))
};

// The rewards of each day in a row: the first round, and two more to choose from later.
class RCM_DailyBonus : public IConfigModel {
    COLUMNS((int, notificationLocalTimeHoursMin, NotificationLocalTimeHoursMin),
            (int, notificationLocalTimeHoursMax, NotificationLocalTimeHoursMax),
            (std::vector<const RCM_PredefinedRewards*>, rewardsFirst, RewardsFirst),
            (std::vector<const RCM_PredefinedRewards*>, rewardsSecond, RewardsSecond),
            (std::vector<const RCM_PredefinedRewards*>, rewardsThird, RewardsThird))
};

// The coins that the town hall collects.
class RCM_IdleRewardSettings : public IConfigModel {
    COLUMNS((int, coinsRewarded, CoinsRewarded), (int, cooldown, Cooldown), (int, refreshCooldown, RefreshCooldown))
};

// The pets theme.
class RCM_PetsSettings : public IConfigModel {
    COLUMNS((bool, gameplayObjective, GameplayObjective))
};

// How the piggy bank fills, and what breaking it costs.
class RCM_PiggyBank : public IConfigModel {
    COLUMNS((int, coinsPiggyFloor, CoinsPiggyFloor), (int, coinsPiggyCap, CoinsPiggyCap),
            (std::vector<int>, coinsGivenByNormalLevel, CoinsGivenByNormalLevel),
            (std::vector<int>, coinsGivenByHardLevel, CoinsGivenByHardLevel),
            (std::vector<int>, coinsGivenBySuperHardLevel, CoinsGivenBySuperHardLevel),
            (const RCM_Product*, product, Product), (bool, rvEnabled, RvEnabled), (int, rvCoinsToAdd, RvCoinsToAdd),
            (int, rvWaitNextSecs, RvWaitNextSecs), (int, rvReminderInterval, RvReminderInterval))
};

// Extra moves for time away.
class RCM_RestingBonus : public IConfigModel {
    COLUMNS((int, timeCountDelay, TimeCountDelay), (int, timeforMove, TimeforMove), (int, maxMoves, MaxMoves))
};

}  // namespace Tamber::Data::Remote::Config::Model
