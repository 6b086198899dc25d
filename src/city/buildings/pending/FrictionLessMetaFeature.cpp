#include "city/buildings/pending/FrictionLessMetaFeature.h"

#include "city/buildings/BuildingSettings.h"
#include "city/buildings/pending/FrictionLessMetaBuildButton.h"
#include "city/buildings/pending/FrictionLessMetaDebug.h"
#include "city/buildings/pending/FrictionLessMetaUiController.h"
#include "city/settings/CitySettings.h"
#include "core/messages/FrictionlessMetaMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/City.h"
#include "engine/streams/Broker.h"
#include "game/player/PlayerDataSystem.h"

REGISTER_ASSET(FrictionLessMetaFeature);

FrictionLessMetaFeature::FrictionLessMetaFeature() = default;
FrictionLessMetaFeature::~FrictionLessMetaFeature() = default;

std::shared_ptr<JsonComposedPersistentData> FrictionLessMetaFeature::CreateData() const {
    return std::make_shared<FrictionLessMetaData>();
}

std::unique_ptr<DebugPanels::FeatureDebug> FrictionLessMetaFeature::CreateDebug() {
    return std::make_unique<DebugPanels::FrictionLessMetaDebug>(*this, *_citySettings);
}

void FrictionLessMetaFeature::Enable() {
    using Tamber::Data::Remote::Config::Model::RCM_FrictionLessMeta;
    const auto* settings = _remoteSettingsSystem->GetConfigModel<RCM_FrictionLessMeta>();
    _active = settings && settings->IsAvailable();
    _uiController = std::make_unique<FrictionLessMetaUiController>(*this, *_startBuildModeButtonTemplate);
}

void FrictionLessMetaFeature::Disable() {
    _active = false;
    if (_uiController) _uiController->DeInit();
}

// --- the queue

void FrictionLessMetaFeature::AddPendingBuilding(int id) {
    Data().AddPendingBuilding(id, IsSpecialBuildingById(id));
    PublishCount();
}

void FrictionLessMetaFeature::RemovePendingBuilding() {
    const int id = BuildingsPending().empty() ? 0 : BuildingsPending().front();
    Data().RemovePendingBuilding(IsSpecialBuildingById(id));
    PublishCount();
}

void FrictionLessMetaFeature::ClearPendingBuildings() { Data().ClearPendingBuildings(); }

bool FrictionLessMetaFeature::IsSpecialBuildingById(int id) const {
    const BuildingDefinition* definition = id > 0 ? _citySettings->BuildingSettings().FindBuilding(id) : nullptr;
    return definition && definition->IsSpecialBuilding();
}

void FrictionLessMetaFeature::PublishCount() const {
    Broker::Publish(FrictionlessMetaMessages::BuildingCountUpdated{int(BuildingsPending().size())});
}
