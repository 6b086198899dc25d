#pragma once
#include "debug/FeatureDebug.h"

class BonusFruitLevelsFeature;

namespace DebugPanels {

// Lets testers build the fruit market, play any of its levels, and have the next one at once.
class BonusFruitsFeatureDebug : public FeatureDebug {
public:
    explicit BonusFruitsFeatureDebug(BonusFruitLevelsFeature& feature);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

private:
    BonusFruitLevelsFeature& _bonusFruitLevelsFeature;
};

}  // namespace DebugPanels
