/*
 * Adds a debug category for the shop chest, with a toggle and a button that passes through
 * ShopFeatureDebug to the feature.
 */
#include "economy/shop/chests/ShopFeatureDebug.h"

#include "debug/panel/DebugPanelFeature.h"
#include "economy/shop/chests/ShopChestFeature.h"

namespace DebugPanels {

class DebugPanelFeatureShopChest : public DebugPanelFeature {
public:
    explicit DebugPanelFeatureShopChest(ShopChestFeature& feature) : DebugPanelFeature(feature) {
        Category("ShopChest");
        EnabledToggle();
        // The helper made here lasts for one press; the captured reference is to the feature,
        // which must outlive the panel.
        Button("ShopChestReadyToBeOpened", [&feature] { ShopFeatureDebug(feature).ReadyToBeOpened(); });
    }
};

ShopFeatureDebug::ShopFeatureDebug(ShopChestFeature& feature) : FeatureDebug(feature), _shopChestFeature(feature) {}

std::shared_ptr<const OptionContainer> ShopFeatureDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelFeatureShopChest>(_shopChestFeature);
}

void ShopFeatureDebug::ReadyToBeOpened() { _shopChestFeature.ReadyToBeOpened(); }

}  // namespace DebugPanels
