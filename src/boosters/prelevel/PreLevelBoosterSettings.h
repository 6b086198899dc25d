#pragma once
#include <vector>

#include "boosters/prelevel/PreLevelBoosterDef.h"
#include "engine/scene/DataAsset.h"

// The power-ups that can be chosen before a level, in the order in which they are offered.
class PreLevelBoosterSettings : public DataAsset {
public:
    int UnlockLevel() const { return _unlockLevel; }  // from which they are offered at all
    const std::vector<PreLevelBoosterDef>& PreLevelBoosters() const { return _preLevelBoosters; }

    FIELDS(_unlockLevel, _preLevelBoosters)

private:
    int _unlockLevel = 1;
    std::vector<PreLevelBoosterDef> _preLevelBoosters;
};
