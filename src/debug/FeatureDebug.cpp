/*
 * Builds the testers' panel for one feature and carries out what its controls ask for. The feature
 * itself holds the state, and the toggle reads it from there instead of keeping a copy.
 */
#include "debug/FeatureDebug.h"

#include "core/services/ServiceLocator.h"
#include "debug/panel/DebugPanelFeature.h"
#include "game/features/FeaturesSystem.h"

namespace DebugPanels {

std::shared_ptr<const OptionContainer> FeatureDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelFeature>(_feature);
}

void FeatureDebug::ResetData() { _feature.PersistentDataHandler()->ResetData(); }

void DebugPanelFeature::EnabledToggle() {
    // The value that the toggle passes is ignored, because SetEnable turns the feature's current
    // state around.
    Value<bool>(
        "Enabled", [this] { return _feature.IsEnabled(); }, [this](bool) { SetEnable(); });
}

void DebugPanelFeature::SetEnable() {
    auto& features = *ServiceLocator::GetService<FeaturesSystem>();
    if (_feature.IsEnabled())
        features.DisableFeature(_feature);
    else
        features.EnableFeature(_feature, 0);
}

}  // namespace DebugPanels
