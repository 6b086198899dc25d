#pragma once
#include "core/remote_config/records/Products.h"

namespace Tamber::Data::Remote::Config::Model {

// A reward of the season pass, fixed or drawn from a range.
class RCM_SeasonPassReward : public IConfigModel {
    COLUMNS((std::string, type, Type), (int, amount, Amount), (int, rangeMin, RangeMin), (int, rangeMax, RangeMax),
            (std::string, specialId, SpecialId))
};

// One tier of a season: its rewards on both tracks and the stars it takes.
class RCM_SeasonPassRewards : public IConfigModel {
    COLUMNS((std::vector<const RCM_SeasonPassReward*>, freeRewards, FreeRewards),
            (std::vector<const RCM_SeasonPassReward*>, premiumRewards, PremiumRewards),
            (int, starsThreshold, StarsThreshold), (std::string, freeChestType, FreeChestType),
            (std::string, premiumChestType, PremiumChestType))
};

// A season, with a yearly window of dates or without.
class RCM_SeasonPass : public IConfigModel {
    COLUMNS((std::string, eventName, EventName), (int, daysActive, DaysActive),
            (std::string, timePeriodStart, TimePeriodStart), (std::string, timePeriodEnd, TimePeriodEnd),
            (std::string, graphicStyle, GraphicStyle), (std::vector<const RCM_SeasonPassRewards*>, rewards, Rewards))
};

// One star bar before the player's first season.
class RCM_DisabledSeasonPassRewards : public IConfigModel {
    COLUMNS((std::vector<const RCM_SeasonPassReward*>, rewards, Rewards), (int, starsNeeded, StarsNeeded),
            (std::string, freeChestType, FreeChestType))
};

// The seasons, what the premium track sells for, and what the bank pays.
class RCM_SeasonPassConfig : public IConfigModel {
    COLUMNS((bool, isAvailable, IsAvailable), (bool, updateCityGraphics, UpdateCityGraphics),
            (std::vector<const RCM_DisabledSeasonPassRewards*>, preseasonPassRewards, PreseasonPassRewards),
            (std::vector<const RCM_SeasonPass*>, seasonPassLoopList, SeasonPassLoopList),
            (std::vector<const RCM_SeasonPass*>, seasonPassList, SeasonPassList),
            (const RCM_Product*, product, Product), (const RCM_Product*, lastCallBankProduct, LastCallBankProduct),
            (const RCM_Product*, lastCallNoBankProduct, LastCallNoBankProduct),
            (int, gracePeriodEndLevel, GracePeriodEndLevel), (int, safeFreeMinCoins, SafeFreeMinCoins),
            (int, safePremiumMinCoins, SafePremiumMinCoins), (int, safeFreeCoinsPerStar, SafeFreeCoinsPerStar),
            (int, safePremiumCoinsPerStar, SafePremiumCoinsPerStar), (int, maxLives, MaxLives),
            (int, egpExtraMoves, EgpExtraMoves), (int, nextSeasonPassStars, NextSeasonPassStars),
            (bool, claimFreeLeftovers, ClaimFreeLeftovers), (bool, claimPremiumLeftovers, ClaimPremiumLeftovers),
            (int, showLastCallAfterXMilestone, ShowLastCallAfterXMilestone),
            (int, milestoneActivateHackScore, MilestoneActivateHackScore),
            (int, milestoneActivateDoubleStarsRV, MilestoneActivateDoubleStarsRV),
            (std::vector<int>, gameNotificationDaysLeft, GameNotificationDaysLeft))
};

// A reminder of the season.
class RCM_SeasonPassLocalNotifications : public IConfigModel {
    COLUMNS((std::string, type, Type), (int, time, Time), (int, milestoneRangeMin, MilestoneRangeMin),
            (int, milestoneRangeMax, MilestoneRangeMax))
};

}  // namespace Tamber::Data::Remote::Config::Model
