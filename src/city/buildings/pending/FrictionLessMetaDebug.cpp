#include "city/buildings/pending/FrictionLessMetaDebug.h"

#include "city/buildings/BuildingSettings.h"
#include "city/buildings/pending/FrictionLessMetaFeature.h"
#include "city/screen/SpecialBuildingScreen.h"
#include "city/settings/CitySettings.h"
#include "core/messages/FrictionlessMetaMessages.h"
#include "debug/panel/DebugPanelFeature.h"
#include "engine/base/Random.h"
#include "engine/streams/Broker.h"
#include "ui/screens/UiSystem.h"

namespace DebugPanels {

namespace {
class DebugPanelFrictionLessMetaFeature : public DebugPanelFeature {
public:
    DebugPanelFrictionLessMetaFeature(FrictionLessMetaFeature& feature, FrictionLessMetaDebug debug)
        : DebugPanelFeature(feature) {
        constexpr int kFirstSpecial = 9, kLastSpecial = 17;
        Category("FrictionLess Meta");
        Button("AddBuilding", [debug] { debug.AddPendingBuilding(0); });
        Button("AddSpecialBuilding",
               [debug] { debug.AddPendingBuilding(Random::Range(kFirstSpecial, kLastSpecial + 1)); });
        Button("ClearPendingBuildings", [debug] { debug.ClearPendingBuildings(); });
    }
};
}  // namespace

FrictionLessMetaDebug::FrictionLessMetaDebug(FrictionLessMetaFeature& feature, const CitySettings& citySettings)
    : FeatureDebug(feature), _frictionLessMetaFeature(feature), _citySettings(citySettings) {}

std::shared_ptr<const OptionContainer> FrictionLessMetaDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelFrictionLessMetaFeature>(_frictionLessMetaFeature, *this);
}

void FrictionLessMetaDebug::AddPendingBuilding(int id) const {
    if (const BuildingDefinition* definition = _citySettings.BuildingSettings().FindBuilding(id))
        UiSystem::ShowScreen<SpecialBuildingScreen>(
            [definition](SpecialBuildingScreen& screen) { screen.Init(*definition, {}); });
    _frictionLessMetaFeature.AddPendingBuilding(id);
}

void FrictionLessMetaDebug::ClearPendingBuildings() const {
    _frictionLessMetaFeature.ClearPendingBuildings();
    PublishCount();
}

void FrictionLessMetaDebug::PublishCount() const {
    Broker::Publish(
        FrictionlessMetaMessages::BuildingCountUpdated{int(_frictionLessMetaFeature.BuildingsPending().size())});
}

}  // namespace DebugPanels
