#pragma once
#include "boosters_hud/BoosterTypes.h"
#include "boosters_hud/PreLevelBoosterDef.h"
#include "services/tracking/TransactionItem.h"

namespace Tracking {

// The names that analytics has for the game's boosters.
class TrackingConverters {
public:
    static TransactionItem Convert(Boosters::BoosterTypes type);
    static TransactionItem Convert(PreLevelBoosterDef::PreLevelBoosterType type);
};

}  // namespace Tracking
