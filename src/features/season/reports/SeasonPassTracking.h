/*
 * Offers one call for each season event worth reporting, so that callers needn't know event ids or
 * the parameters all events share.
 */
#pragma once
#include <string>

#include "engine/data/Json.h"

class GameTrackingSystem;
class SeasonPassSystem;
struct TransactionInfo;

// Tells analytics how far players come in a season, and what they take from it.
class SeasonPassTracking {
public:
    explicit SeasonPassTracking(SeasonPassSystem& system);

    void TrackSeasonUnlocked();
    void TrackSeasonMilestoneUnlocked();
    void TrackSeasonMilestoneClaimed(int milestoneId, bool free);
    void TrackSeasonSafeClaimed(int coins, bool free);
    void TrackRewardLeftoversClaimed(int milestoneId);
    void TrackSeasonPurchased(const std::string& productName);
    void TrackStarsEarned(int stars, int totalStars, const TransactionInfo& transactionInfo);

private:
    // Entries in more replace shared parameters that have the same key.
    void Send(std::string_view eventName, const json::object& more = {});

    // Held by reference, so the system must outlive this object.
    SeasonPassSystem& _seasonPassSystem;
    GameTrackingSystem* _gameTrackingSystem;
};
