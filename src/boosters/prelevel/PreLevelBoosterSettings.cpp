#include "boosters/prelevel/PreLevelBoosterSettings.h"

#include "economy/rewards/ERewardType.h"
#include "engine/assets/Assets.h"

REGISTER_ASSET(PreLevelBoosterSettings);

PreLevelBoosterType PreLevelBoosterDef::GetPreLevelBoosterFromReward(ERewardType reward) {
    switch (reward) {
        case ERewardType::PreLevelBoosterFirework:
        case ERewardType::InfinitePreLevelBoosterFirework: return Firework;
        case ERewardType::PreLevelBoosterDynamite:
        case ERewardType::InfinitePreLevelBoosterDynamite: return Dynamite;
        case ERewardType::PreLevelBoosterStar:
        case ERewardType::InfinitePreLevelBoosterStar: return Star;
        case ERewardType::PreLevelBoosterSuperStar:
        case ERewardType::InfinitePreLevelBoosterSuperStar: return SuperStar;
        default: return None;
    }
}
