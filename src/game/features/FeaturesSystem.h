/*
 * Keeps two lists of the same feature assets: all of them, filled in Init, and those now switched
 * on. Lookups by type or name search the first, while events and IsFeatureEnabled use the second.
 */
#pragma once
#include "game/features/Feature.h"

class RemoteSettingsSystem;
namespace Tamber::Data::Remote::Config::Model {
class RCM_FeaturesSettings;
}

// Switches the live features on that the configuration names, and off that it doesn't.
class FeaturesSystem : public AssetSystem {
public:
    // In the order of enabling. This is the live list, so a loop over it must not switch features
    // on or off.
    const std::vector<Feature*>& EnabledFeatures() const { return _enabledFeatures; }

    // Whether it is enabled or not; none if there is no such feature.
    template <class T>
    T* GetFeature() const {
        return FirstOf<T>(_features);
    }
    Feature* GetFeature(std::string_view name) const;

    template <class T>
    bool IsFeatureEnabled() const {
        return FirstOf<T>(_enabledFeatures) != nullptr;
    }
    // Asks the configuration and not the current state: a feature can be named there and yet not
    // be running.
    bool IsFeatureConfigToBeEnabled(std::string_view featureName) const;

    void EnableFeature(Feature& feature, int levelCap);
    void DisableFeature(Feature& feature);
    void DisableAllFeatures();
    void ResetData();

    void Init(OnSystemInit onSystemInit) override;
    // Waits until all systems are ready, because enabling reads the remote settings and the
    // features' saved records.
    void OnAllSystemsReady() override { EnableFeatures(); }
    void OnReloadingGame() override;
    void UpdateSystem() override;
    void _OnApplicationFocus(bool hasFocus) override;
    void _OnApplicationQuit() override;
    void OnGameDestroy() override { DisableAllFeatures(); }

    FIELDS(_remoteSettingsSystem)

private:
    void EnableFeatures();
    bool IsEnabled(const Feature& feature) const;
    template <class Call>
    void TellEnabled(Call call);

    template <class T>
    static T* FirstOf(const std::vector<Feature*>& features) {
        for (Feature* feature : features)
            if (T* found = dynamic_cast<T*>(feature)) return found;
        return nullptr;
    }

    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    std::vector<Feature*> _features;  // all that are authored, by name
    std::vector<Feature*> _enabledFeatures;
    // Null until EnableFeatures has run, and also afterwards if there is no such configuration.
    const Tamber::Data::Remote::Config::Model::RCM_FeaturesSettings* _featuresConfig = nullptr;
};
