#pragma once
#include "ui/main_screen/play_panel/FeatureTooltip.h"

// Says over the shop's button that a free chest is ready.
class ShopChestTooltipComponent : public FeatureTooltipComponent {
public:
    void TryShowTooltip() override { QueueTooltip("ShopChestTooltip", 2); }
};
