#include "boosters/BoostersSystem.h"

std::string_view Boosters::BoostersSystem::GetTrackingName(BoosterTypes type) {
    constexpr std::string_view BOOSTER_TRACKING_NAMES[] = {"booster_invalid", "booster_hammer", "booster_glove",
                                                           "booster_drums", "booster_magic_wand"};
    const auto index = std::size_t(type);
    return index < std::size(BOOSTER_TRACKING_NAMES) ? BOOSTER_TRACKING_NAMES[index] : "booster_unknown";
}
