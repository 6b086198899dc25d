#include "features/season/quests/QuestsDebug.h"

#include "debug/panel/DebugPanelFeature.h"
#include "features/season/quests/QuestsFeature.h"

namespace DebugPanels {

class DebugPanelQuests : public DebugPanelFeature {
public:
    explicit DebugPanelQuests(QuestsFeature& feature) : DebugPanelFeature(feature) {
        Category("Quests");
        Value("QuestIndex", _questIndex);
        Value("AdvanceAmount", _advanceAmount);
        EnabledToggle();
        Button("CompleteQuest", [this, &feature] { feature.DEBUG_CompleteQuest(_questIndex); });
        Button("CompleteAllQuests", [&feature] { feature.DEBUG_CompleteAllQuests(); });
        Button("Expire", [&feature] { feature.Data().SetExpiracyTime(0); });
        Button("Create1DayLeftNotif", [&feature] { feature.DEBUG_CreateNotificationForOneDay(); });
        Button("Create3DayLeftNotif", [&feature] { feature.DEBUG_CreateNotificationForThreeDay(); });
        Button("AdvanceInQuestUsingIndexAndAmount",
               [this, &feature] { feature.DEBUG_AdvanceInQuest(_questIndex, _advanceAmount); });
    }

private:
    int _questIndex = 0, _advanceAmount = 0;
};

QuestsDebug::QuestsDebug(QuestsFeature& feature) : FeatureDebug(feature), _questsFeature(feature) {}

std::shared_ptr<const OptionContainer> QuestsDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelQuests>(_questsFeature);
}

}  // namespace DebugPanels
