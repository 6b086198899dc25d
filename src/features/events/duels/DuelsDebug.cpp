#include "features/events/duels/DuelsDebug.h"

#include "debug/panel/DebugPanelFeature.h"
#include "engine/scene/World.h"
#include "features/events/duels/DuelsButton.h"
#include "features/events/duels/DuelsData.h"
#include "features/events/duels/DuelsEventsController.h"
#include "features/events/duels/DuelsFeature.h"

namespace DebugPanels {

class DebugPanelFeatureDuels : public DebugPanelFeature {
public:
    explicit DebugPanelFeatureDuels(DuelsFeature& feature) : DebugPanelFeature(feature) {
        Category("DUELS");
        EnabledToggle();
        Value("Hours", _hours);
        Button("PassHours", [this, &feature] { DuelsDebug(feature).PassTurnHours(_hours); });
        Button("CompleteChallenge", [&feature] { feature.DEBUG_CompleteChallenge(); });
        Button("LoseTurn", [&feature] { feature.DEBUG_LoseTurn(); });
        Button("ResetData", [&feature] { DuelsDebug(feature).ResetData(); });
        Button("ResetDuelsData", [&feature] { DuelsDebug(feature).ResetDuelsData(); });
        Button("EndTimeBetweenDuels", [&feature] { feature.Data().EndTimeBetweenEvents(); });
        Button("SpawnGoal", [] {
            if (auto* button = World::FindFirst<DuelsButton>()) button->DEBUG_SpawnGoal();
        });
        Button("IsDebugLocalNotificationsEnabled", [this, &feature] {
            _lnDebug = !_lnDebug;
            feature.Data().SetDebugLocalNotificationsEnabled(_lnDebug);
        });
    }

private:
    int _hours = 6;
    bool _lnDebug = false;
};

DuelsDebug::DuelsDebug(DuelsFeature& feature) : FeatureDebug(feature), _duelsFeature(feature) {}

std::shared_ptr<const OptionContainer> DuelsDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelFeatureDuels>(_duelsFeature);
}

void DuelsDebug::ResetDuelsData() {
    _duelsFeature.ResetTutorial();
    _duelsFeature.ResetOpponentData();
    ResetData();
}

void DuelsDebug::PassTurnHours(int hours) {
    constexpr int kHour = 3600;
    _duelsFeature.Data().AddExtraTime(-hours * kHour);
    _duelsFeature.EventsController().DEBUG_PassTurnHours(-hours * kHour);
}

}  // namespace DebugPanels
