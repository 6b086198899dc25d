#include "boosters/prelevel/PreLevelBoosterSettings.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Products.h"
#include "economy/rewards/ERewardType.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/render/Sprite.h"

REGISTER_ASSET(PreLevelBoosterSettings);

using Tamber::Data::Remote::Config::Model::RCM_Product;

namespace {
struct Rewards {
    PreLevelBoosterType type;
    ERewardType counted, infinite;
};
constexpr Rewards kRewards[] = {
    {PreLevelBoosterType::Firework, ERewardType::PreLevelBoosterFirework, ERewardType::InfinitePreLevelBoosterFirework},
    {PreLevelBoosterType::Dynamite, ERewardType::PreLevelBoosterDynamite, ERewardType::InfinitePreLevelBoosterDynamite},
    {PreLevelBoosterType::Star, ERewardType::PreLevelBoosterStar, ERewardType::InfinitePreLevelBoosterStar},
    {PreLevelBoosterType::SuperStar, ERewardType::PreLevelBoosterSuperStar,
     ERewardType::InfinitePreLevelBoosterSuperStar}};
}  // namespace

PreLevelBoosterType PreLevelBoosterDef::GetPreLevelBoosterFromReward(ERewardType reward) {
    for (const Rewards& rewards : kRewards)
        if (rewards.counted == reward || rewards.infinite == reward) return rewards.type;
    return None;
}

ERewardType PreLevelBoosterDef::GetRewardFromPreLevelBooster(PreLevelBoosterType type, bool isInfinite) {
    for (const Rewards& rewards : kRewards)
        if (rewards.type == type) return isInfinite ? rewards.infinite : rewards.counted;
    return ERewardType::None;
}

void PreLevelBoosterDef::CreateProductDefinition(const RCM_Product& remoteProduct) {
    _productDefinition = std::make_shared<ProductPackageDefinition>(remoteProduct);
}

void PreLevelBoosterSettings::OnEnable() {
    if (_remoteSettingsSystem)
        _onRemoteSettingsUpdated =
            _remoteSettingsSystem->OnRemoteSettingsUpdated().Subscribe([this] { SyncWithRemote(); });
}

void PreLevelBoosterSettings::SyncWithRemote() {
    for (PreLevelBoosterDef& booster : _preLevelBoosters)
        if (const auto* product = _remoteSettingsSystem->GetConfigModel<RCM_Product>(booster.ProductId()))
            booster.CreateProductDefinition(*product);
}
