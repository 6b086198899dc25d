#include "core/remote_config/RemoteSettingsSystem.h"

#include "core/remote_config/TamberlabManager.h"
#include "core/remote_config/records/Products.h"
#include "core/remote_config/records/Settings.h"
#include "engine/base/Guard.h"

using namespace Tamber::Data::Remote::Config::Model;

REGISTER_ASSET(RemoteSettingsSystem);

void RemoteSettingsSystem::Init(OnSystemInit onSystemInit) {
    _currentAbTestSuffix.clear();
    _onInitCallback = std::move(onSystemInit);
    _configModel.Init([this] { OnConfigModelInit(); });
    _tuningFinished = TamberlabManager::OnInitFinishedEvent([this] { RefreshAbTest(); });
}

void RemoteSettingsSystem::OnConfigModelInit() {
    _currentAbTestSuffix = GetAbTestSuffixFromAbTest();
    Guard("OnRemoteSettingsUpdated", [this] { _onRemoteSettingsUpdated.Emit(); });  // the start must go on
    OnInit(_onInitCallback);
}

std::string RemoteSettingsSystem::GetAbTestSuffixFromAbTest() const {
    const auto* cohort = _configModel.GetConfigModel<RCM_ABTestSuffix>().Find(TamberlabManager::GetAbTestCohortUuid());
    return cohort ? cohort->Suffix() : "";
}

// While the records are being loaded nobody has read any: the game begins with the right ones.
void RemoteSettingsSystem::RefreshAbTest() {
    if (!IsReady()) return;
    std::string suffix = GetAbTestSuffixFromAbTest();
    if (suffix == _currentAbTestSuffix) return;
    _currentAbTestSuffix = std::move(suffix);
    _onCohortChanged.Emit();
}

std::vector<const RCM_Product*> RemoteSettingsSystem::GetAllProducts() const {
    return _configModel.GetConfigModel<RCM_Product>().All();
}
