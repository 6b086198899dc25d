#include "features/events/fruit_levels/ClearScoreBonusFruitLevelWonScreen.h"

#include "core/remote_config/records/Events.h"
#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Label.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "hud/level_end/won/ClearScoreEndLevelSequence.h"
#include "hud/level_end/won/ClearScoreLevelWonScreenStar.h"
#include "level/flow/LevelSnapshot.h"
#include "services/ads/RvButton.h"

REGISTER_COMPONENT(ClearScoreBonusFruitLevelWonScreen);

void ClearScoreBonusFruitLevelWonScreen::OnInit() {
    ClearScoreLevelWonScreen::OnInit();
    _rewardCoinsCount->SetText(fmt::to_string(_bonusFruitLevelsFeature->Settings().Reward()));
    _bonusFruitLevelsFeature->AddBonusLevelRewards();
}
