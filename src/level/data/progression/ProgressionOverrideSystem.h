#pragma once
#include "core/services/AssetSystem.h"
#include "level/data/LevelInfo.h"

class RemoteSettingsSystem;

// Gives single levels other moves, or another difficulty label, while the game is out.
class ProgressionOverrideSystem : public AssetSystem {
public:
    void OnAllSystemsReady() override;

    void CheckOverrides(LevelDefinition& definition) const;
    LevelLabelingType GetLevelLabelingType(const std::string& levelName, LevelLabelingType labeling) const;

private:
    RemoteSettingsSystem* _remoteSettings = nullptr;
};
