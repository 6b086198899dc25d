#include "features/events/fruit_levels/BonusFruitsFeatureDebug.h"

#include "city/CityController.h"
#include "debug/panel/DebugPanelFeature.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "features/events/fruit_levels/BonusLevelPopup.h"

namespace DebugPanels {

class DebugPanelBonusFruitLevels : public DebugPanelFeature {
public:
    explicit DebugPanelBonusFruitLevels(BonusFruitLevelsFeature& feature) : DebugPanelFeature(feature) {
        Category("Bonus Levels");
        _cityLoads = CityController::OnLoaded().Subscribe([this](CityController& city) { _cityController = city; });
        Value("Level", _level);
        Value("IsDebugEnabled", feature.IsDebugModeOn);
        Button("SpawnBuilding", [this, &feature] {
            if (_cityController) _cityController->BuildDebug(*feature.FruitBuildingDefinition());
        });
        Button("PlayLevel", [this, &feature] {
            feature.SetBonusLevelIndex(_level);
            BonusLevelPopup::Open(feature);
        });
        Button("ReadyToBeOpened", [&feature] { feature.ResetCooldown(); });
        EnabledToggle();
    }

private:
    Ref<CityController> _cityController;
    Subscription _cityLoads;
    int _level = 0;
};

BonusFruitsFeatureDebug::BonusFruitsFeatureDebug(BonusFruitLevelsFeature& feature)
    : FeatureDebug(feature), _bonusFruitLevelsFeature(feature) {}

std::shared_ptr<const OptionContainer> BonusFruitsFeatureDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelBonusFruitLevels>(_bonusFruitLevelsFeature);
}

}  // namespace DebugPanels
