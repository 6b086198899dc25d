#include "core/remote_config/RemoteSystemDebug.h"

#include "core/remote_config/RemoteConfigModel.h"
#include "core/remote_config/TamberlabManager.h"
#include "core/remote_config/records/Settings.h"

using namespace Tamber::Data::Remote::Config::Model;

void RemoteSystemDebug::SetAbTest(std::string_view suffix, std::function<void(bool)> callback) const {
    TamberlabManager::JoinCluster(GetAbTestIdBySuffix(suffix),
                                  [change = _abtestChangeCallback, callback = std::move(callback)](bool isJoined) {
                                      change();
                                      if (callback) callback(isJoined);
                                  });
}

std::string RemoteSystemDebug::GetAbTestIdBySuffix(std::string_view suffix) const {
    for (const RCM_ABTestSuffix* cohort : _configModel.GetConfigModel<RCM_ABTestSuffix>().All())
        if (cohort->Suffix() == suffix) return cohort->Id();
    return {};
}
