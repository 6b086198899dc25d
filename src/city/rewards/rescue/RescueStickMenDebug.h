#pragma once
#include "debug/FeatureDebug.h"

class RescueStickMenFeature;

namespace DebugPanels {

// Lets testers find rewards around the city without waiting.
class RescueStickMenDebug : public FeatureDebug {
public:
    explicit RescueStickMenDebug(RescueStickMenFeature& feature);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

private:
    RescueStickMenFeature& _rescueStickMenFeature;
};

}  // namespace DebugPanels
