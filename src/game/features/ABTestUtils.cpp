/*
 * Answers questions about level labels and rewarded videos by asking the services anew at each
 * call. It keeps no state, so an answer can change between calls, and the services must be
 * registered before the first one.
 */
#include "game/features/ABTestUtils.h"

#include "core/services/ServiceLocator.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/progression/ProgressionOverrideSystem.h"
#include "level/data/progression/ProgressionSettings.h"
#include "services/ads/AdsSystem.h"

LevelLabelingType ABTestUtils::GetCurrentLevelLabeling(bool previousLevel) {
    auto& progression = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    // Only the level number is taken from the saved progress; the label itself is worked out by
    // GetLevelLabeling.
    return GetLevelLabeling((previousLevel ? progression.PreviousLevelInfo() : progression.PlayLevelInfo()).level);
}

LevelLabelingType ABTestUtils::GetLevelLabeling(int level) {
    const auto& levels = ServiceLocator::GetService<GameSettings>()->ProgressionSettings().Progression();
    // The override system gets both the level's name and its authored label, and its answer is the
    // one that counts.
    return ServiceLocator::GetService<ProgressionOverrideSystem>()->GetLevelLabelingType(
        levels.GetLevelNameByNumber(level), levels.LoadLevelLabelingTypeByNumber(level));
}

bool ABTestUtils::IsRvAvailable(RvType type) {
    return ServiceLocator::GetService<Corvex::AdsSystem>()->CanShowRv(type);
}
