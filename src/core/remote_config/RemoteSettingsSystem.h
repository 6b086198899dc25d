#pragma once
#include "core/remote_config/RemoteConfigModel.h"
#include "core/remote_config/RemoteSystemDebug.h"
#include "core/services/AssetSystem.h"

namespace Tamber::Data::Remote::Config::Model {
class RCM_Product;
}

// Where the game reads its remote settings. A player in a test cohort gets the records made for it, where there are
// any.
class RemoteSettingsSystem : public AssetSystem {
public:
    static constexpr std::string_view RCMDefaultId = "default";  // of sheets that hold a single record

    void Init(OnSystemInit onSystemInit) override;
    void OnReloadingGame() override { _onRemoteSettingsUpdated.Emit(); }

    // The record with the cohort's suffix behind its id, else the one with the plain id, else none.
    template <class T>
    const T* GetConfigModel(std::string_view id = RCMDefaultId) const {
        const ConfigRecords<T> records = _configModel.GetConfigModel<T>();
        const T* ofCohort = HasSuffix() ? records.Find(std::string(id) + _currentAbTestSuffix) : nullptr;
        return ofCohort ? ofCohort : records.Find(id);
    }
    std::vector<const Tamber::Data::Remote::Config::Model::RCM_Product*> GetAllProducts() const;

    const std::string& CurrentSuffix() const { return _currentAbTestSuffix; }  // empty outside of test cohorts
    Subject<>& OnRemoteSettingsUpdated() { return _onRemoteSettingsUpdated; }  // read your settings again
    Subject<>& OnCohortChanged() { return _onCohortChanged; }                  // the game should be loaded anew
    const RemoteSystemDebug& DEBUG() const { return _debug; }

    // The player's cohort may be another one now. A change takes effect with the next reload of the game.
    void RefreshAbTest();

private:
    void OnConfigModelInit();
    bool HasSuffix() const { return _currentAbTestSuffix.find_first_not_of(" \t\r\n") != std::string::npos; }
    std::string GetAbTestSuffixFromAbTest() const;

    Subject<> _onRemoteSettingsUpdated, _onCohortChanged;
    RemoteConfigModel _configModel;
    OnSystemInit _onInitCallback;
    std::string _currentAbTestSuffix;
    RemoteSystemDebug _debug{_configModel, [this] { RefreshAbTest(); }};
    Subscription _tuningFinished;
};
