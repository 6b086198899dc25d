#pragma once
#include "engine/data/FieldTable.h"

// Named values of an event, in their order.
using EventProperties = json::object;

template <>
struct Codec<EventProperties> : PlainCopy<EventProperties> {
    static bool Read(EventProperties& value, const json::value& from, const ReadStyle&) {
        if (!from.is_object()) return false;
        value = from.get_object();
        return true;
    }
    static json::value Write(const EventProperties& value, const WriteStyle&) { return value; }
};

// A number that may not be whole. JSON has none that isn't finite: such a one is sent by its name.
inline json::value EventNumber(float number) {
    if (std::isfinite(number)) return ShortestDouble(number);
    if (std::isnan(number)) return "nan";
    return number > 0 ? "inf" : "-inf";
}

enum class ItemType { soft_currency, hard_currency, consumable, persistent, other, unknown };
enum class TransactionType { In, Out };
enum class AnalyticsProvider { TamberAnalytics, GameAnalytics, Mixpanel, FirebaseAnalytics, Adjust };
ENUM_NAMES(AnalyticsProvider, TamberAnalytics, GameAnalytics, Mixpanel, FirebaseAnalytics, Adjust)

// What the game tells analytics of its levels and of everything that is gained or spent. Where the game has an
// enumeration of its own, its name stands here.

struct GameStartedParameters {
    std::string level;
    int ordinal = 0, loop = 1;
    std::string levelDefinitionID, progression;
    int levelMoves = 0, additionalMovesGranted = 0;
    std::optional<int> numberOfObjectives;
    std::string gameMode, seed;
    EventProperties eventProperties, eventContextProperties;

    FIELDS(level, ordinal, loop, levelDefinitionID, progression, levelMoves, additionalMovesGranted, numberOfObjectives,
           gameMode, seed, eventProperties, eventContextProperties)
};

struct GameFinishedParameters {
    int gameDuration = 0;
    std::string level;
    bool status = false;  // won
    float score = 0;
    std::string levelDefinitionID, gameEndReason;
    std::optional<int> nbStars, movesUsed, movesLeft, objectivesLeft;
    float softCurrencyUsed = 0, hardCurrencyUsed = 0;
    int egpsUsed = 0, egpsRvUsed = 0;
    EventProperties eventProperties, eventContextProperties;

    FIELDS(gameDuration, level, status, score, levelDefinitionID, gameEndReason, nbStars, movesUsed, movesLeft,
           objectivesLeft, softCurrencyUsed, hardCurrencyUsed, egpsUsed, egpsRvUsed, eventProperties,
           eventContextProperties)
};

struct ItemTransactionInfo {
    std::string itemName;
    ItemType itemType = ItemType::soft_currency;
    FIELDS(itemName, itemType)
};

struct ItemTransactionParameters {
    std::string level;
    ItemTransactionInfo item;
    TransactionType transactionType = TransactionType::In;
    float unitCost = 0, nbUnits = 0;
    std::string currencyUsed;
    float balance = 0;
    std::string iapLocalCurrency, placement, subPlacement, placementId;
    EventProperties eventContextProperties;

    FIELDS(level, item, transactionType, unitCost, nbUnits, currencyUsed, balance, iapLocalCurrency, placement,
           subPlacement, placementId, eventContextProperties)
};
