/*
 * Each time the object is enabled, switches on either the plain or the fruit root and switches the
 * other off.
 */
#include "presentation/effects/ParticleFxSkinSelector.h"

#include "core/features/FeaturesSystem.h"
#include "core/services/ServiceLocator.h"
#include "features/events/BonusFruitLevelsFeature.h"

REGISTER_COMPONENT(ParticleFxSkinSelector);

void ParticleFxSkinSelector::OnEnable() {
    const auto* feature = ServiceLocator::GetService<FeaturesSystem>()->GetFeature<BonusFruitLevelsFeature>();
    // A missing feature means plain.
    const bool isFruit = feature && feature->ReSkinEnabled();
    originalRoot->SetActive(!isFruit);
    fruitsRoot->SetActive(isFruit);
}
