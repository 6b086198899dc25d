/*
 * Tells whether the fruit look is on and paints a ball in the colours of its tier.
 */
#include "layers/balls/FruitSkin.h"

#include "core/services/ServiceLocator.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "game/features/FeaturesSystem.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"
#include "pieces/looks/PiecesSkinData.h"

bool FruitSkin::IsOn() {
    // Before the services are ready, or without the feature, the answer is simply no.
    const FeaturesSystem* features = ServiceLocator::IsReady() ? ServiceLocator::GetService<FeaturesSystem>() : nullptr;
    const auto* fruits = features ? features->GetFeature<BonusFruitLevelsFeature>() : nullptr;
    return fruits && fruits->ReSkinEnabled();
}

void FruitSkin::Paint(PieceLayerRenderer& renderer, int tier, const std::vector<Color>& tints,
                      const std::vector<Color>& speculars, const std::vector<Color>& emissions) {
    renderer.ClearNumber();
    // Tier 1 takes entry 0. Tier 0 wraps round to a huge index, fails the check against the
    // shortest list and leaves the colours alone, though the number is already gone.
    const std::size_t index = std::size_t(tier) - 1;
    if (index < std::min({tints.size(), speculars.size(), emissions.size()}))
        renderer.SetPieceProperties({tints[index], emissions[index], speculars[index], 1});
}
