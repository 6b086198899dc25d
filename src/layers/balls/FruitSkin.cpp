#include "layers/balls/FruitSkin.h"

#include "core/features/FeaturesSystem.h"
#include "core/services/ServiceLocator.h"
#include "features/events/BonusFruitLevelsFeature.h"

bool FruitSkin::IsOn() {
    const FeaturesSystem* features = ServiceLocator::IsReady() ? ServiceLocator::GetService<FeaturesSystem>() : nullptr;
    const auto* fruits = features ? features->GetFeature<BonusFruitLevelsFeature>() : nullptr;
    return fruits && fruits->ReSkinEnabled();
}
