#include "economy/rewards/RewardDefinition.h"

namespace {
constexpr std::pair<std::string_view, ERewardType> kNames[] = {
    {"Empty", ERewardType::Empty},
    {"Coins", ERewardType::Coins},
    {"Moves", ERewardType::Moves},
    {"EpgPowerUps", ERewardType::EpgPowerUps},
    {"FullLives", ERewardType::FullLives},
    {"InfiniteLives", ERewardType::InfiniteLives},
    {"Hammer", ERewardType::BoosterHammer},
    {"VBlast", ERewardType::BoosterVerticalLineBlast},
    {"HBlast", ERewardType::BoosterHorizontalLineBlast},
    {"Wand", ERewardType::BoosterMagicWand},
    {"Firework", ERewardType::PreLevelBoosterFirework},
    {"Dynamite", ERewardType::PreLevelBoosterDynamite},
    {"Star", ERewardType::PreLevelBoosterStar},
    {"SuperStar", ERewardType::PreLevelBoosterSuperStar},
    {"InfiniteFirework", ERewardType::InfinitePreLevelBoosterFirework},
    {"InfiniteDynamite", ERewardType::InfinitePreLevelBoosterDynamite},
    {"InfiniteStar", ERewardType::InfinitePreLevelBoosterStar},
    {"InfiniteSuperStar", ERewardType::InfinitePreLevelBoosterSuperStar},
    {"SomeCoins", ERewardType::SomeCoins},
    {"SeasonPass", ERewardType::SeasonPass},
    {"SeasonPassClaimed", ERewardType::SeasonPassClaimed},
    {"SpecialBuilding", ERewardType::SpecialBuilding},
    {"StarLevel", ERewardType::StarLevel},
    {"PiggyBank", ERewardType::PiggyBank},
};
}  // namespace

ERewardType RewardDefinition::GetRewardTypeFromName(std::string_view name) {
    for (const auto& [known, type] : kNames)
        if (known == name) return type;
    return ERewardType::None;
}

bool RewardDefinition::IsInfiniteReward(ERewardType type) {
    return type == ERewardType::InfiniteLives || (type >= ERewardType::InfinitePreLevelBoosterFirework &&
                                                  type <= ERewardType::InfinitePreLevelBoosterSuperStar);
}
