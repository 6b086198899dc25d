#include "features/events/fruit_levels/BonusFruitLevelWonScreens.h"

#include "core/remote_config/records/Events.h"
#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Label.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "hud/level_end/won/ClearScoreEndLevelSequence.h"
#include "hud/level_end/won/ClearScoreLevelWonScreenStar.h"
#include "level/flow/LevelSnapshot.h"
#include "services/ads/RvButton.h"

REGISTER_COMPONENT(BonusFruitLevelWonScreen);
REGISTER_COMPONENT(ClearScoreBonusFruitLevelWonScreen);

namespace {
void PromiseReward(BonusFruitLevelsFeature& feature, Label& coins) {
    coins.SetText(fmt::to_string(feature.Settings().Reward()));
    feature.AddBonusLevelRewards();
}
}  // namespace

void BonusFruitLevelWonScreen::OnInit() {
    LevelWonScreen::OnInit();
    PromiseReward(*_bonusFruitLevelsFeature, *_rewardCoinsCount);
}

void ClearScoreBonusFruitLevelWonScreen::OnInit() {
    ClearScoreLevelWonScreen::OnInit();
    PromiseReward(*_bonusFruitLevelsFeature, *_rewardCoinsCount);
}
