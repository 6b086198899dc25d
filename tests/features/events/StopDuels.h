#pragma once
#include "core/services/ServiceLocator.h"
#include "features/events/duels/DuelsFeature.h"
#include "game/features/FeaturesSystem.h"

// For those who look at something else on the main screen: a player's first duel would have its turn before it.
inline void StopDuels() {
    auto& features = *ServiceLocator::GetService<FeaturesSystem>();
    features.DisableFeature(*features.GetFeature<DuelsFeature>());
}
