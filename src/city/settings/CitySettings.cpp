#include "city/settings/CitySettings.h"

#include "city/buildings/BuildingSettings.h"
#include "city/people/CitizenSettings.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/City.h"

REGISTER_ASSET(CitySettings);

using Tamber::Data::Remote::Config::Model::RCM_CitySettings;

// Features may ask for the catalogue before the configuration is there.
void CitySettings::OnEnable() {
    if (remoteSystem) _remoteUpdated = remoteSystem->OnRemoteSettingsUpdated().Subscribe([this] { Sync(); });
    Sync();
}

namespace {
// The one of that id, else the first.
template <class Dictionary>
auto Choose(const Dictionary& settings, const std::string& id) {
    const auto found = settings.find(id);
    if (found != settings.end()) return found->second;
    return settings.empty() ? typename Dictionary::mapped_type() : settings.begin()->second;
}
}  // namespace

void CitySettings::Sync() {
    const auto* remoteSettings = remoteSystem ? remoteSystem->GetConfigModel<RCM_CitySettings>() : nullptr;
    currentBuildingSettings = Choose(buildingSettings, remoteSettings ? remoteSettings->BuildingSettingsId() : "");
    currentCitizenSettings = Choose(citizenSettings, remoteSettings ? remoteSettings->CitizenSettingsId() : "");
}
