#include "city/buildings/choice/BuildingSelectionFeature.h"

#include "city/buildings/BuildingSettings.h"
#include "city/settings/CitySettings.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/City.h"
#include "debug/FeatureDebug.h"
#include "debug/panel/DebugPanelFeature.h"
#include "game/player/PlayerDataSystem.h"

REGISTER_ASSET(BuildingSelectionFeature);

using Tamber::Data::Remote::Config::Model::RCM_BuildingSelectionSettings;

namespace {
// "Coins:50" is the pair of both; without a colon it is an error.
std::pair<std::string, std::string> SplitAt(const std::string& text, char separator) {
    const std::size_t at = text.find(separator);
    if (at == std::string::npos) throw std::invalid_argument(text);
    return {text.substr(0, at), text.substr(at + 1)};
}

template <class Read>
void ReadEach(const std::vector<std::string>& texts, Read read) {
    for (const std::string& text : texts) try {
            read(text);
        } catch (const std::logic_error&) {  // not a number, or out of range
            Log::Error(fmt::format("The building selection says \"{}\", which makes no sense", text));
        }
}
}  // namespace

// Without a record of its own it goes by the catalogue.
void BuildingSelectionFeature::Enable() {
    _featureSettings = _remoteSettingsSystem->GetConfigModel<RCM_BuildingSelectionSettings>();
    _buildingSettings = _settings->currentBuildingSettings;
    if (!_buildingSettings) return Log::Error("There is no catalogue of buildings to choose from");
    _buildingSettings->EnableSelection = true;
    _buildingSettings->BuildingRv = _featureSettings && _featureSettings->RV();
    _buildingSettings->EnableBuildingRewards = !_featureSettings || _featureSettings->Rewards();
    if (!_featureSettings) return _buildingSettings->BuildingPlacementRewards().SetPlayer();
    LoadChances(_featureSettings->BuildingChances());
    _buildingSettings->BuildingPlacementRewards().SetRewards(GetRewards(_featureSettings->DefaultReward()),
                                                             GetRewards(_featureSettings->SpecialReward()),
                                                             GetRewards(_featureSettings->PremiumReward()));
}

void BuildingSelectionFeature::Disable() {
    if (!_buildingSettings) return;
    _buildingSettings->EnableSelection = false;
    _buildingSettings->BuildingRv = false;
    _buildingSettings->EnableBuildingRewards = false;
}

void BuildingSelectionFeature::SetNextPremium(bool b) {
    if (_buildingSettings) _buildingSettings->NextPremium = b;
}

EBuildingType BuildingSelectionFeature::GetBuildingType(const std::string& typeString) {
    return EnumFromText<EBuildingType>(typeString).value_or(EBuildingType::Unselectable);
}

void BuildingSelectionFeature::LoadChances(const std::vector<std::string>& chances) {
    ReadEach(chances, [this](const std::string& text) {
        const auto [type, percent] = SplitAt(text, ':');
        const float chance = std::stof(percent);
        _buildingSettings->BuildingChancesByType()[GetBuildingType(type)] = chance;
    });
}

std::vector<BuildingPlacementReward> BuildingSelectionFeature::GetRewards(
    const std::vector<std::string>& rewardsString) {
    std::vector<BuildingPlacementReward> rewards;
    ReadEach(rewardsString, [&rewards](const std::string& text) {
        const auto [kind, amounts] = SplitAt(text, ':');
        const bool isRange = amounts.find('-') != std::string::npos;
        const auto [min, max] = isRange ? SplitAt(amounts, '-') : std::pair(amounts, amounts);
        rewards.emplace_back(kind, min, max);
    });
    return rewards;
}

// --- for testers

namespace DebugPanels {
namespace {
class BuildingSelectionFeatureDebug : public FeatureDebug {
public:
    explicit BuildingSelectionFeatureDebug(BuildingSelectionFeature& feature)
        : FeatureDebug(feature), _selectionFeature(feature) {}
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

private:
    BuildingSelectionFeature& _selectionFeature;
};

class DebugPanelBuildingSelectionFeature : public DebugPanelFeature {
public:
    explicit DebugPanelBuildingSelectionFeature(BuildingSelectionFeature& feature) : DebugPanelFeature(feature) {
        Category("Building Selection");
        Button("SetNextBuildingPremium", [&feature] { feature.SetNextPremium(true); });
    }
};

std::shared_ptr<const OptionContainer> BuildingSelectionFeatureDebug::GetDebugPanel() const {
    return std::make_shared<DebugPanelBuildingSelectionFeature>(_selectionFeature);
}
}  // namespace
}  // namespace DebugPanels

std::unique_ptr<DebugPanels::FeatureDebug> BuildingSelectionFeature::CreateDebug() {
    return std::make_unique<DebugPanels::BuildingSelectionFeatureDebug>(*this);
}
