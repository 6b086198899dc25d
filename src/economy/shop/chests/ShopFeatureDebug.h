#pragma once
#include "debug/FeatureDebug.h"

class ShopChestFeature;

namespace DebugPanels {

// Lets testers have the next free chest at once.
class ShopFeatureDebug : public FeatureDebug {
public:
    explicit ShopFeatureDebug(ShopChestFeature& feature);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;
    void ReadyToBeOpened();

private:
    ShopChestFeature& _shopChestFeature;
};

}  // namespace DebugPanels
