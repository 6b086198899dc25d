/*
 * Defines the records that are exchanged with the game server, and the two functions that turn
 * them into text and back. Each record lists its members in FIELDS, and ToServerText and
 * FromServerText work from that list alone, so a member left out of it is neither written nor
 * read. Both functions treat Reactive members in the same bare form, which keeps a written record
 * readable. A failed read ends in an exception and never in a half-filled record.
 */
#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/data/FieldTable.h"

// What the game server keeps of the player, in the form in which it is stored there. Every record is one JSON object.

struct CoinsState {
    int Count = 0;
    FIELDS(Count)
};

struct ProgressState {
    int Level = 0;
    bool NoAds = false;  // paid for
    FIELDS(Level, NoAds)
};

struct BoostersState {
    struct Data {
        int type = 0;  // Boosters::BoosterTypes
        Reactive<int> quantity;
        bool unlocked = false;
        FIELDS(type, quantity, unlocked)
    };
    // Optional, so that a record without the list can be told from one whose list is empty.
    std::optional<std::vector<Data>> BoostersData;
    FIELDS(BoostersData)
};

struct PreLevelBoostersState {
    struct PreLevelBooster {
        int _type = -1;  // PreLevelBoosterDef::PreLevelBoosterType
        int _amount = 0;
        bool _isInfinite = false;
        // 64 bits wide, as Unix seconds outgrow a 32-bit int in 2038.
        std::int64_t _endOfInfinitePreboosterTimeStampSeconds = 0;
        FIELDS(_type, _amount, _isInfinite, _endOfInfinitePreboosterTimeStampSeconds)
    };
    std::optional<std::vector<PreLevelBooster>> PreLevelBoostersData;
    FIELDS(PreLevelBoostersData)
};

struct TutorialsState {
    std::optional<std::vector<std::string>> TutorialsFinished;
    FIELDS(TutorialsFinished)
};

struct BuildingStashState {
    std::vector<int> PendingBuildingIds;
    FIELDS(PendingBuildingIds)
};

struct PiggyBankState {
    int Coins = 0;
    FIELDS(Coins)
};

struct DailyBonusSyncData {
    int CurrentDay = 0;
    FIELDS(CurrentDay)
};

namespace ServerRecords {
struct SeasonPassState {
    int StarsEarned = 0, SpecialProgressBar = 0, RewardsMilestoneCount = 0, SeasonPassIndex = 0;
    std::string SeasonPassName;
    int SeasonPassCompletedCount = 0;
    bool PremiumPassBought = false, PremiumPassClaimed = false;
    std::vector<bool> FreeRewardsClaimed, PremiumRewardsClaimed;
    std::int64_t ExpiryTimeStampSecs = 0;
    FIELDS(StarsEarned, SpecialProgressBar, RewardsMilestoneCount, SeasonPassIndex, SeasonPassName,
           SeasonPassCompletedCount, PremiumPassBought, PremiumPassClaimed, FreeRewardsClaimed, PremiumRewardsClaimed,
           ExpiryTimeStampSecs)
};

template <class Record>
std::string ToServerText(const Record& record) {
    return ToText(WriteFields(record, {.bareReactive = true}));
}

// None for an empty text: the server has no copy. Throws std::runtime_error for anything but such a record.
template <class Record>
std::optional<Record> FromServerText(const std::string& text) {
    if (text.empty()) return std::nullopt;
    std::string problem;
    const std::optional<json::value> document = ParseJson(text, &problem);
    if (!document) throw std::runtime_error(problem);
    // The JSON text null counts as no copy, just like an empty text, and isn't an error.
    if (document->is_null()) return std::nullopt;
    Record record;
    // Reports during reading don't stop it; each overwrites problem, so the exception below
    // carries the last one. Unknown fields are allowed, so a record with additional fields can
    // still be read.
    const ReadStyle style{
        .bareReactive = true, .report = [&problem](const std::string& what) { problem = what; }, .allowsUnknown = true};
    if (!ReadFields(record, *document, style)) problem = "it is no object";
    if (!problem.empty()) throw std::runtime_error(problem);
    return record;
}
}  // namespace ServerRecords
