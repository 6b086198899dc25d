#pragma once
#include "engine/data/FieldTable.h"

// Everything that a player can be given. Saved by number.
enum class ERewardType {
    Empty = -1,
    None = 0,
    Coins = 1,
    Moves = 2,
    EpgPowerUps = 3,
    FullLives = 50,
    OneLive = 51,
    InfiniteLives = 52,
    BoosterHammer = 100,
    BoosterVerticalLineBlast = 101,
    BoosterHorizontalLineBlast = 102,
    BoosterMagicWand = 103,
    PreLevelBoosterFirework = 200,
    PreLevelBoosterDynamite = 201,
    PreLevelBoosterStar = 202,
    PreLevelBoosterSuperStar = 203,
    InfinitePreLevelBoosterFirework = 250,
    InfinitePreLevelBoosterDynamite = 251,
    InfinitePreLevelBoosterStar = 252,
    InfinitePreLevelBoosterSuperStar = 253,
    SomeCoins = 400,
    SeasonPass = 500,
    SeasonPassClaimed = 501,
    SpecialBuilding = 502,
    StarLevel = 600,
    PiggyBank = 650
};
ENUM_NAMES(ERewardType, Empty, None, Coins, Moves, EpgPowerUps, FullLives, OneLive, InfiniteLives, BoosterHammer,
           BoosterVerticalLineBlast, BoosterHorizontalLineBlast, BoosterMagicWand, PreLevelBoosterFirework,
           PreLevelBoosterDynamite, PreLevelBoosterStar, PreLevelBoosterSuperStar, InfinitePreLevelBoosterFirework,
           InfinitePreLevelBoosterDynamite, InfinitePreLevelBoosterStar, InfinitePreLevelBoosterSuperStar, SomeCoins,
           SeasonPass, SeasonPassClaimed, SpecialBuilding, StarLevel, PiggyBank)
