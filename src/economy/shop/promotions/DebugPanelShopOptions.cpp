/*
 * Puts two buttons on the testers' options panel that act on the offer run by PromotionsSystem.
 */
#include "core/services/ServiceLocator.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "economy/shop/promotions/PromotionsSystem.h"

namespace DebugPanels {

// Lets testers meet the next special offer.
class DebugPanelShopOptions : public OptionContainer {
public:
    DebugPanelShopOptions() {
        Category("SHOP");
        // Looks the system up at each press, so the panel keeps no pointer to it from when it was
        // built.
        Button("ResetOffers", [] { ServiceLocator::GetService<PromotionsSystem>()->DebugResetData(); });
        Button("ExpireOfferByTime",
               [] { ServiceLocator::GetService<PromotionsSystem>()->DebugExpireCurrentOfferByTime(); });
    }
};
REGISTER_GAME_OPTIONS(DebugPanelShopOptions);

}  // namespace DebugPanels
