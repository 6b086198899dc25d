#include "city/rewards/rescue/RescueStickMenDebug.h"

#include "city/rewards/rescue/RescueStickMenFeature.h"
#include "debug/panel/DebugPanelFeature.h"

namespace DebugPanels {

class DebugPanelRescueStickMenFeature : public DebugPanelFeature {
public:
    explicit DebugPanelRescueStickMenFeature(RescueStickMenFeature& feature) : DebugPanelFeature(feature) {
        Category("RescueStickMen");
        EnabledToggle();
        Button("EndTimers", [&feature] { feature.DEBUG_EndTimers(); });
        Button("CreatePOI", [&feature] { feature.DEBUG_CreatePOI(); });
        Button("DEBUG_5minutesCooldown", [&feature] { feature.DEBUG_5minutesCooldown(); });
    }
};

RescueStickMenDebug::RescueStickMenDebug(RescueStickMenFeature& feature)
    : FeatureDebug(feature), _rescueStickMenFeature(feature) {}

std::shared_ptr<const OptionContainer> RescueStickMenDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelRescueStickMenFeature>(_rescueStickMenFeature);
}

}  // namespace DebugPanels
