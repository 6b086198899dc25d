#pragma once
#include "ui/main_screen/play_panel/TooltipComponent.h"

class ShopChestFeature;

// Says over the shop's button that a free chest is ready.
class ShopChestTooltipComponent : public TooltipComponent {
public:
    void SetFeature(ShopChestFeature& shopChestFeature);

    bool CanShow() const override;
    void TryShowTooltip() override { QueueTooltip("ShopChestTooltip", 2); }

private:
    Ref<ShopChestFeature> _shopChestFeature;
    Subscriptions _changes;
};
