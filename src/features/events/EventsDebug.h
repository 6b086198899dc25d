#pragma once
#include "debug/FeatureDebug.h"

class BalloonRewardFeature;
class CatchTheThiefFeature;
class IdleRewardFeature;
class RestingBonusFeature;

// What testers can do with the small events around the city.
namespace DebugPanels {

class IdleRewardDebug : public FeatureDebug {
public:
    using FeatureDebug::FeatureDebug;
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

    mutable bool IsDebugModeOn = false;  // nobody waits for hours
};

}  // namespace DebugPanels
