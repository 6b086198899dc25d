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

private:
    DuelsFeature& _duelsFeature;
};

}  // namespace DebugPanels
