#pragma once
#include "debug/FeatureDebug.h"

class QuestsFeature;

namespace DebugPanels {

// Lets testers advance quests, and end the set.
class QuestsDebug : public FeatureDebug {
public:
    explicit QuestsDebug(QuestsFeature& feature);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

private:
    QuestsFeature& _questsFeature;
};

}  // namespace DebugPanels
