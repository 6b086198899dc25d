#pragma once
#include "core/services/AssetSystem.h"

struct TransactionInfo;

// The season's track of rewards, which the player climbs with stars. Until it is built there is no season.
class SeasonPassSystem : public AssetSystem {
public:
    void AddStar(int stars, const TransactionInfo& info);
    bool IsHackToGetMoreStarsEnabled() const { return false; }  // a boost of the score
    bool IsDoubleStarForced() const { return false; }           // a video doubles the stars of a won level
    bool IsDoubleStarRVEnabled() const { return false; }
};
