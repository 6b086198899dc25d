#pragma once
#include <string_view>

#include "boosters/BoosterTypes.h"

namespace Boosters {

// What the game knows of each kind of booster.
class BoostersSystem {
public:
    static std::string_view GetTrackingName(BoosterTypes type);
};

}  // namespace Boosters
