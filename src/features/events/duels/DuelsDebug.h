#pragma once
#include "debug/FeatureDebug.h"

class DuelsFeature;

namespace DebugPanels {

// Lets testers win and lose turns, and let hours pass between them.
class DuelsDebug : public FeatureDebug {
public:
    explicit DuelsDebug(DuelsFeature& feature);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

    void PassTurnHours(int hours);
    void ResetDuelsData();  // also what he was taught, and the opponent

private:
    DuelsFeature& _duelsFeature;
};

}  // namespace DebugPanels
