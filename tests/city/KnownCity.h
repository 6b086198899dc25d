#pragma once
#include "city/state/CityState.h"
#include "core/services/ServiceLocator.h"
#include "features/events/catch_the_thief/CatchTheThiefFeature.h"
#include "features/events/idle_reward/IdleRewardFeature.h"
#include "game/features/FeaturesSystem.h"

// As if the player had been in his city before: nothing teaches him to build, no level is still to be celebrated, and
// he has met what comes by itself.
inline void KnowCity() {
    constexpr int kBeyondAllLevels = 1000;
    CityState city;
    city.SetGameLevel(kBeyondAllLevels);
    city.SetPeople(4);
    city.Save(false);
    const auto& features = *ServiceLocator::GetService<FeaturesSystem>();
    features.GetFeature<IdleRewardFeature>()->Data().SetTutorialCompletedAfterFBLogin();
    features.GetFeature<CatchTheThiefFeature>()->Data().SetNeedsToShowOnBoarding(false);
}
