#include "features/season/challenges/ChallengeIconsSettings.h"

#include "core/services/ServiceLocator.h"
#include "economy/rewards/IconRewardsData.h"
#include "engine/assets/Assets.h"
#include "engine/render/Sprite.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/goals/GoalUIIconsSettings.h"

REGISTER_ASSET(ChallengeIconsSettings);

Sprite* ChallengeIconsSettings::GetDestroyBlockersMultiple(std::string_view iconName) const {
    if (!Assets::Exists(iconName)) return nullptr;
    Sprite* named = Assets::Get<Sprite>(iconName);
    return std::ranges::find(_destroyBlockersMultiple, named) == _destroyBlockersMultiple.end() ? nullptr : named;
}

Sprite* ChallengeIconsSettings::GetPowerupSprite(PieceLayerTypes layerType) const {
    const auto reward = EnumFromText<ERewardType>(fmt::format("PreLevelBooster{}", EnumText(layerType)));
    if (!reward) return nullptr;
    return ServiceLocator::GetService<GameSettings>()->GameData().IconRewardsData().GetIconByType(*reward);
}
