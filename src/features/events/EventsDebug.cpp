/*
 * Builds the testers' panels for four small events. Each Debug class makes a new panel whenever
 * GetDebugPanel is called, and the panel's constructor lists its category, switch and buttons. The
 * buttons hold a reference to the feature and act on it when pressed, so the feature must outlive
 * the panel.
 */
#include "features/events/EventsDebug.h"

#include "debug/panel/DebugPanelFeature.h"
#include "features/events/balloon_reward/BalloonRewardFeature.h"
#include "features/events/catch_the_thief/CatchTheThiefFeature.h"
#include "features/events/resting_bonus/RestingBonusFeature.h"

namespace DebugPanels {

// --- the town hall's coins

class DebugPanelIdleRewardFeature : public DebugPanelFeature {
public:
    // The bool comes by reference and belongs to the IdleRewardDebug, so its value survives when a
    // new panel is built.
    DebugPanelIdleRewardFeature(Feature& feature, bool& isDebugModeOn) : DebugPanelFeature(feature) {
        Category("IdleReward");
        EnabledToggle();
        Value("IsDebugEnabled", isDebugModeOn);
        // The data handler is looked up at each press, not when the panel is built.
        Button("Reset", [&feature] { feature.PersistentDataHandler()->ResetData(); });
    }
};

std::shared_ptr<const OptionContainer> IdleRewardDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelIdleRewardFeature>(_feature, IsDebugModeOn);
}

// --- balloons

class DebugPanelBalloonRewardFeature : public DebugPanelFeature {
public:
    explicit DebugPanelBalloonRewardFeature(BalloonRewardFeature& feature) : DebugPanelFeature(feature) {
        Category("Ballon Reward");
        EnabledToggle();
        Button("SpawnBalloon", [&feature] { feature.SpawnBalloon(); });
        Button("SpawnNewBalloon", [&feature] { feature.SpawnNewBalloon(); });
        Button("AdvanceColdDownTime", [&feature] { feature.Data().AdvanceColdDownTime(); });
        Button("Reset", [&feature] { feature.PersistentDataHandler()->ResetData(); });
    }
};

// Keeps the feature by its own type besides giving it to the base, as the panel takes a
// BalloonRewardFeature and not just a Feature.
BalloonFeatureDebug::BalloonFeatureDebug(BalloonRewardFeature& feature)
    : FeatureDebug(feature), _balloonFeature(feature) {}

std::shared_ptr<const OptionContainer> BalloonFeatureDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelBalloonRewardFeature>(_balloonFeature);
}

// --- the thief

class DebugPanelFeatureCatchTheThief : public DebugPanelFeature {
public:
    explicit DebugPanelFeatureCatchTheThief(CatchTheThiefFeature& feature) : DebugPanelFeature(feature) {
        Category("CatchTheThief");
        EnabledToggle();
        Button("ThiefReadyToBeCaught", [&feature] { feature.Data().ThiefReadyToBeCaught(); });
        Button("Reset", [&feature] { feature.PersistentDataHandler()->ResetData(); });
    }
};

CatchTheThiefDebug::CatchTheThiefDebug(CatchTheThiefFeature& feature) : FeatureDebug(feature), _thiefFeature(feature) {}

std::shared_ptr<const OptionContainer> CatchTheThiefDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelFeatureCatchTheThief>(_thiefFeature);
}

// --- resting

class DebugPanelRestingBonusFeature : public DebugPanelFeature {
public:
    explicit DebugPanelRestingBonusFeature(RestingBonus::RestingBonusFeature& feature) : DebugPanelFeature(feature) {
        Category("RestingBonugs");
        EnabledToggle();
        // Each press builds on the present number: 2 becomes 3, then 4.
        Button("AddMove", [&feature] { feature.Data().SetExtraMoves(feature.ExtraMoves() + 1); });
        Button("AddDay", [&feature] {
            constexpr int kDay = 86400;
            // Moves the last activity back instead of the clock forward: 1000000 becomes 913600,
            // and each further press takes off another day.
            feature.Data().SetLastActiveTime(feature.Data().LastActiveTime() - kDay);
        });
        Button("AddOfflineMoves", [&feature] { feature.Data().SetMovesToGive(feature.Data().MovesToGive() + 1); });
    }
};

RestingBonusDebug::RestingBonusDebug(RestingBonus::RestingBonusFeature& feature)
    : FeatureDebug(feature), _restingFeature(feature) {}

std::shared_ptr<const OptionContainer> RestingBonusDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelRestingBonusFeature>(_restingFeature);
}

}  // namespace DebugPanels
