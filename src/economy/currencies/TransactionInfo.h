#pragma once
#include <optional>
#include <string>

#include "economy/currencies/TransactionPlacement.h"

enum class ItemType;
enum class TransactionType;
struct ItemTransactionParameters;
namespace Tracking {
enum class TransactionCurrency;
enum class TransactionItem;
}  // namespace Tracking

// Where in the game coins or items changed hands.
enum class TransactionLocation {
    SyncFb = -3,
    Setup = -2,
    Cheat = -1,
    Store = 1,
    StarChest = 2,
    GoldenBall = 3,
    EGP = 4,
    Seeding = 5,
    PreLevelBoosters = 6,
    NoMoreLives = 7,
    InGameBoosters = 8,
    PiggyBank = 9,
    NoAds = 10,
    DailyBonus = 11,
    IdleReward = 12,
    PremiumChestShop = 13,
    FreeChestShop = 14,
    PreSeasonPass = 15,
    AchievementOffer = 16,
    DailyBonusRV = 17,
    CatchTheThief = 18,
    Balloon = 19,
    BonusLevels = 20,
    SeasonPass = 21,
    SeaonPassEGP = 22,
    SeaonPassLastCall = 23,
    PointOfInterest = 24,
    Duels = 25,
    BuildingPlacement = 26,
    Quests = 27
};

ENUM_NAMES(TransactionLocation, SyncFb, Setup, Cheat, Store, StarChest, GoldenBall, EGP, Seeding, PreLevelBoosters,
           NoMoreLives, InGameBoosters, PiggyBank, NoAds, DailyBonus, IdleReward, PremiumChestShop, FreeChestShop,
           PreSeasonPass, AchievementOffer, DailyBonusRV, CatchTheThief, Balloon, BonusLevels, SeasonPass, SeaonPassEGP,
           SeaonPassLastCall, PointOfInterest, Duels, BuildingPlacement, Quests)

// What was paid for one reward of a purchase.
struct PurchaseInfo {
    std::string transactionId, isoCurrencyCode;  // of the app store; none for coins
    float localizedPrice = 0;                    // in that currency, or in coins
    Tracking::TransactionCurrency currencyUsed{};
};

// Where and why coins or items came or went, for analytics.
struct TransactionInfo {
    TransactionLocation location{};
    Tracking::TransactionPlacement placement{};
    Tracking::TransactionSubPlacement subPlacement{};
    std::optional<PurchaseInfo> purchaseInfo{};

    TransactionInfo Copy() const { return {location, placement, subPlacement}; }  // without the price
    TransactionInfo ConvertToIap() const;  // as it is in the shop, when a pop-up sends the player there

    // The record that analytics gets of a gain or an expense here.
    ItemTransactionParameters GetItemTransactionParameters(Tracking::TransactionItem item, ItemType itemType,
                                                           TransactionType transactionType, int units,
                                                           int balance) const;

    FIELDS(location, placement, subPlacement)
};
