#pragma once
#include "core/services/AssetSystem.h"

struct TransactionInfo;

// The season's track of rewards, which the player climbs with stars. Until it is built there is no season.
class SeasonPassSystem : public AssetSystem {
public:
    void AddStar(int stars, const TransactionInfo& info);
    void OnPurchaseSeasonPassPremium();
    void OnClaimedSeasonPassPremium();
    const Reactive<bool>& PremiumClaimed() const { return _premiumClaimed; }  // lets the player hold more lives
    int SeasonPassMaxLives() const { return 0; }
    bool IsHackToGetMoreStarsEnabled() const { return false; }  // a boost of the score
    bool IsDoubleStarForced() const { return false; }           // a video doubles the stars of a won level
    bool IsDoubleStarRVEnabled() const { return false; }

private:
    Reactive<bool> _premiumClaimed;
};
