#pragma once
#include "debug/FeatureDebug.h"

class PiggyBankFeature;

namespace DebugPanels {

// Lets testers fill and empty the pig, and have the next one at once.
class PiggyBankFeatureDebug : public FeatureDebug {
public:
    explicit PiggyBankFeatureDebug(PiggyBankFeature& feature);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

    void SetCoins(int coins);
    void PresentNextPiggyNow();

private:
    PiggyBankFeature& _piggyBankFeature;
};

}  // namespace DebugPanels
