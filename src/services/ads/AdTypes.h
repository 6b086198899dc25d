#pragma once
#include "engine/data/FieldTable.h"

// What a rewarded video gives.
enum class RvType : int {
    GetLive,
    GetEGP,
    GetShooterBooster,
    GetFillOrb,
    GetFreeChestDoubleCoin,
    GetIdleReward,
    GetAdditionalDailyBonusReward,
    SwapBall,
    AdditionalGetLive,
    ShopFreeChest,
    GetStars,
    ThiefCaught,
    Balloon,
    BalloonChest,
    BonusFruitLevel,
    DoubleStars,
    DuelsExtraTime,
    PiggyBankMoreCoins,
    PremiumBuilding,
    SeasonPassDoubleReward
};
ENUM_NAMES(RvType, GetLive, GetEGP, GetShooterBooster, GetFillOrb, GetFreeChestDoubleCoin, GetIdleReward,
           GetAdditionalDailyBonusReward, SwapBall, AdditionalGetLive, ShopFreeChest, GetStars, ThiefCaught, Balloon,
           BalloonChest, BonusFruitLevel, DoubleStars, DuelsExtraTime, PiggyBankMoreCoins, PremiumBuilding,
           SeasonPassDoubleReward)

// Where a full-screen ad may come.
enum class FSType : int { MetaBeforeBuilding, MetaAfterBuilding, AfterLevelCompleted, BeforeRetry, GoalPresentation };
ENUM_NAMES(FSType, MetaBeforeBuilding, MetaAfterBuilding, AfterLevelCompleted, BeforeRetry, GoalPresentation)
