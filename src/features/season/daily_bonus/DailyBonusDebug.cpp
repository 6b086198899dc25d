#include "features/season/daily_bonus/DailyBonusDebug.h"

#include "debug/panel/DebugPanelFeature.h"
#include "features/season/daily_bonus/DailyBonusFeature.h"

namespace DebugPanels {

class DebugPanelFeatureDailyBonus : public DebugPanelFeature {
public:
    explicit DebugPanelFeatureDailyBonus(DailyBonusFeature& feature) : DebugPanelFeature(feature) {
        Category("DailyBonus");
        Value("Hours", _hours);
        Value("Minutes", _minutes);
        Value<int>(
            "DailyBonusDay", [this] { return _dailyBonusDay; },
            [this, &feature](int day) {
                _dailyBonusDay = day;
                feature.Data().SetDay(day);
            });
        EnabledToggle();
        Button("DailyBonusReadyToBeOpened", [&feature] { feature.Data().ReadyToBeOpened(); });
        Button("DailyBonusResetToDay1", [&feature] { feature.Data().ResetToDay1(); });
        Button("Pass1Day", [&feature] { feature.Data().Pass1Day(); });
        Button("PassHours", [this, &feature] { feature.Data().PassHours(_hours); });
        Button("PassMinutes", [this, &feature] { feature.Data().PassMinutes(_minutes); });
    }

private:
    int _hours = 6, _minutes = 20, _dailyBonusDay = 0;
};

DailyBonusDebug::DailyBonusDebug(DailyBonusFeature& feature) : FeatureDebug(feature), _dailyBonusFeature(feature) {}

std::shared_ptr<const OptionContainer> DailyBonusDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelFeatureDailyBonus>(_dailyBonusFeature);
}

}  // namespace DebugPanels
