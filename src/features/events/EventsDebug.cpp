#include "features/events/EventsDebug.h"

#include "debug/panel/DebugPanelFeature.h"

namespace DebugPanels {

class DebugPanelIdleRewardFeature : public DebugPanelFeature {
public:
    DebugPanelIdleRewardFeature(Feature& feature, bool& isDebugModeOn) : DebugPanelFeature(feature) {
        Category("IdleReward");
        EnabledToggle();
        Value("IsDebugEnabled", isDebugModeOn);
    }
};

std::shared_ptr<const OptionContainer> IdleRewardDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelIdleRewardFeature>(_feature, IsDebugModeOn);
}

}  // namespace DebugPanels
