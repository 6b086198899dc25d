/*
 * Keeps the list of enabled features in step with the remote configuration and passes the game's
 * events on to those in it. EnableFeatures reads the configuration and starts what it names; a
 * reload switches everything off and runs it again. Each call into a feature that can fail on
 * enabling, disabling or an event goes through Guard under the feature's name.
 */
#include "game/features/FeaturesSystem.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Settings.h"
#include "core/services/BreadcrumbsLogger.h"
#include "engine/base/Guard.h"

REGISTER_ASSET(FeaturesSystem);

using Tamber::Data::Remote::Config::Model::RCM_FeaturesSettings;

void FeaturesSystem::Init(OnSystemInit onSystemInit) {
    _features = Assets::GetAll<Feature>("features");
    OnInit(onSystemInit);
}

Feature* FeaturesSystem::GetFeature(std::string_view name) const {
    for (Feature* feature : _features)
        if (feature->AssetName() == name) return feature;
    return nullptr;
}

bool FeaturesSystem::IsEnabled(const Feature& feature) const {
    // Compares addresses, so this is about the very asset and not its name or type.
    return std::find(_enabledFeatures.begin(), _enabledFeatures.end(), &feature) != _enabledFeatures.end();
}

bool FeaturesSystem::IsFeatureConfigToBeEnabled(std::string_view featureName) const {
    // No configuration has been read yet or there is none, and then nothing counts as named.
    if (!_featuresConfig) return false;
    for (const auto* entry : _featuresConfig->EnabledFeatures())
        if (entry->FeatureName() == featureName) return true;
    return false;
}

// --- on and off

void FeaturesSystem::EnableFeatures() {
    _featuresConfig = _remoteSettingsSystem->GetConfigModel<RCM_FeaturesSettings>(RemoteSettingsSystem::RCMDefaultId);
    if (_featuresConfig) {
        for (const auto* entry : _featuresConfig->EnabledFeatures()) {
            Feature* feature = GetFeature(entry->FeatureName());
            // The configuration may name a feature that has no asset here; it is passed over.
            if (!feature) continue;
            BreadcrumbsLogger::Log("[FeaturesSystem] ConfigWaitingRoom - Initializing feature " +
                                   ShortTypeNameOf(*feature));
            EnableFeature(*feature, entry->LevelCap());
        }
    }
    for (Feature* feature : _features) {
        // Only an enabled feature is sure to have the debug object that AddDebugPanel uses.
        if (IsEnabled(*feature))
            feature->AddDebugPanel();
        else
            Log::Warning(
                fmt::format("Feature {} is not in RCM features sheet, is it killswitched?", feature->AssetName()));
    }
}

void FeaturesSystem::EnableFeature(Feature& feature, int levelCap) {
    // A feature named twice keeps its first cap: with entries of 10 and then 20, it stays at 10.
    if (IsEnabled(feature)) return;
    Guard(feature.AssetName(), [&] {
        feature.CreateDataAndDebug();
        feature.DoEnable(levelCap);
        // Comes last, so a feature that throws while starting never gets into the list.
        _enabledFeatures.push_back(&feature);
    });
}

void FeaturesSystem::DisableFeature(Feature& feature) {
    // Taken off the list before DoDisable, so it is gone even if that fails, and
    // DisableAllFeatures, which loops until the list is empty, comes to an end. It also means a
    // nested call for the same feature does nothing.
    if (std::erase(_enabledFeatures, &feature) > 0) Guard(feature.AssetName(), [&] { feature.DoDisable(); });
}

void FeaturesSystem::DisableAllFeatures() {
    while (!_enabledFeatures.empty()) DisableFeature(*_enabledFeatures.front());
}

void FeaturesSystem::ResetData() {
    // Goes through all features, since one that is off may still have a saved record.
    for (Feature* feature : _features) feature->ResetDataPrebuild();
}

// --- what the game tells them; a feature may switch others off meanwhile, and one that fails stops no other

void FeaturesSystem::OnReloadingGame() {
    // Everything goes off first because EnableFeature skips what is already on; otherwise records
    // wouldn't be loaded again and new caps wouldn't apply.
    DisableAllFeatures();
    EnableFeatures();
}

void FeaturesSystem::UpdateSystem() {
    TellEnabled([](Feature& feature) { feature.Update(); });
}

void FeaturesSystem::_OnApplicationFocus(bool hasFocus) {
    TellEnabled([hasFocus](Feature& feature) {
        BreadcrumbsLogger::Log("[FeaturesSystem] _OnApplicationFocus: " + ShortTypeNameOf(feature));
        feature._OnApplicationFocus(hasFocus);
    });
}

void FeaturesSystem::_OnApplicationQuit() {
    TellEnabled([](Feature& feature) {
        BreadcrumbsLogger::Log("[FeaturesSystem] _OnApplicationQuit - quitting app call: " + ShortTypeNameOf(feature));
        feature._OnApplicationQuit();
    });
}

template <class Call>
void FeaturesSystem::TellEnabled(Call call) {
    // Goes by index and reads the size anew each round, since a call may change the list and would
    // make iterators invalid.
    for (std::size_t i = 0; i < _enabledFeatures.size(); ++i) {
        // Refers to the feature itself and not to its place in the list, so it holds when the list
        // changes during the call.
        Feature& feature = *_enabledFeatures[i];
        Guard(feature.AssetName(), [&] { call(feature); });
    }
}
