/*
 * Declares the debug entries of four small events, each of which hands out a panel for its
 * feature. Three of them keep the feature by its own type; these references don't own it, so it
 * has to outlive them.
 */
#pragma once
#include "debug/FeatureDebug.h"

// Enough for the references below; whoever calls the features needs their full headers.
class BalloonRewardFeature;
class CatchTheThiefFeature;
namespace RestingBonus {
class RestingBonusFeature;
}

// What testers can do with the small events around the city.
namespace DebugPanels {

class IdleRewardDebug : public FeatureDebug {
public:
    using FeatureDebug::FeatureDebug;
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

    // Mutable, as the const GetDebugPanel hands it to the panel as a reference that can be written
    // to.
    mutable bool IsDebugModeOn = false;  // nobody waits for hours
};

class BalloonFeatureDebug : public FeatureDebug {
public:
    explicit BalloonFeatureDebug(BalloonRewardFeature& feature);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

private:
    BalloonRewardFeature& _balloonFeature;
};

class CatchTheThiefDebug : public FeatureDebug {
public:
    explicit CatchTheThiefDebug(CatchTheThiefFeature& feature);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

private:
    CatchTheThiefFeature& _thiefFeature;
};

class RestingBonusDebug : public FeatureDebug {
public:
    explicit RestingBonusDebug(RestingBonus::RestingBonusFeature& feature);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

private:
    RestingBonus::RestingBonusFeature& _restingFeature;
};

}  // namespace DebugPanels
