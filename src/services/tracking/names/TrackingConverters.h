#pragma once
#include "services/tracking/names/TransactionItem.h"

enum class PreLevelBoosterType;
namespace Boosters {
enum class BoosterTypes;
}

namespace Tracking {

// The names that analytics has for the game's boosters.
class TrackingConverters {
public:
    static TransactionItem Convert(Boosters::BoosterTypes type);
    static TransactionItem Convert(PreLevelBoosterType type);
};

}  // namespace Tracking
