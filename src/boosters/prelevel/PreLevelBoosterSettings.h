#pragma once
#include <vector>

#include "boosters/prelevel/PreLevelBoosterDef.h"
#include "engine/scene/DataAsset.h"

class RemoteSettingsSystem;

// The power-ups that can be chosen before a level, in the order in which they are offered.
class PreLevelBoosterSettings : public DataAsset {
public:
    int UnlockLevel() const { return _unlockLevel; }  // from which they are offered at all
    const std::vector<PreLevelBoosterDef>& PreLevelBoosters() const { return _preLevelBoosters; }
    void SyncWithRemote();  // what sells them

    FIELDS(_remoteSettingsSystem, _unlockLevel, _preLevelBoosters)

protected:
    void OnEnable() override;
    void OnDisable() override { _onRemoteSettingsUpdated.End(); }

private:
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    int _unlockLevel = 1;
    std::vector<PreLevelBoosterDef> _preLevelBoosters;
    Subscription _onRemoteSettingsUpdated;
};
