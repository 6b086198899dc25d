#include "services/ads/RvButton.h"

#include "engine/ui/graphics/Label.h"

using UiPackage::RvButton;
REGISTER_COMPONENT(RvButton);

void RvButton::Init(ButtonListener, ButtonListener onCancelled) {
    UiButton::Init([onCancelled = std::move(onCancelled)] {
        Log::Missing("RvButton");
        if (onCancelled) onCancelled();
    });
}
