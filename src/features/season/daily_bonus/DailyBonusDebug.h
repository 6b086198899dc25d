#pragma once
#include "debug/FeatureDebug.h"

class DailyBonusFeature;

namespace DebugPanels {

// Lets testers have the next bonus earlier, and go to any day.
class DailyBonusDebug : public FeatureDebug {
public:
    explicit DailyBonusDebug(DailyBonusFeature& feature);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

private:
    DailyBonusFeature& _dailyBonusFeature;
};

}  // namespace DebugPanels
