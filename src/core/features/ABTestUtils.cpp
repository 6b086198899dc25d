#include "core/features/ABTestUtils.h"

#include "core/player/PlayerDataSystem.h"
#include "core/services/ServiceLocator.h"
#include "level/data/PlayerProgressionData.h"

LevelLabelingType ABTestUtils::GetCurrentLevelLabeling(bool previousLevel) {
    const auto& progression = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    return (previousLevel ? progression.PreviousLevelInfo() : progression.PlayLevelInfo()).labeling;
}

// Levels beyond the progression are normal ones, and as yet there is no progression.
LevelLabelingType ABTestUtils::GetLevelLabeling(int) {
    Log::Missing("ProgressionSettings");
    return LevelLabelingType::Normal;
}

bool ABTestUtils::IsRvAvailable(RvType) {
    Log::Missing("AdsSystem");
    return false;
}
