#include "boosters/BoostersSystem.h"

#include "boosters/kinds/BoosterData.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Products.h"
#include "economy/rewards/ERewardType.h"
#include "economy/shop/ProductPackageDefinition.h"

namespace Boosters {

REGISTER_ASSET(BoosterSystemDefinition);
REGISTER_COMPONENT(BoostersSystem);

BoosterData* BoosterSystemDefinition::GetBoosterDefinitions(BoosterTypes type) const {
    const auto found =
        std::ranges::find_if(_boosterDefinitions, [type](const auto& booster) { return booster->Type() == type; });
    return found == _boosterDefinitions.end() ? nullptr : found->Get();
}

void BoosterSystemDefinition::OnEnable() {
    if (_remoteSystem)
        _remoteUpdated = _remoteSystem->OnRemoteSettingsUpdated().Subscribe([this] { SyncWithRemote(); });
}

void BoosterSystemDefinition::SyncWithRemote() {
    using Tamber::Data::Remote::Config::Model::RCM_Product;
    for (const Link<BoosterData>& booster : _boosterDefinitions) {
        const auto* product = _remoteSystem->GetConfigModel<RCM_Product>(booster->ProductPackageDefinitionId());
        if (product) booster->SetProductDefinition(std::make_shared<::ProductPackageDefinition>(*product));
    }
}

ERewardType BoostersSystem::GetRewardType(BoosterTypes type) {
    using enum ERewardType;
    constexpr ERewardType BOOSTER_TO_REWARD[] = {None, BoosterHammer, BoosterHorizontalLineBlast,
                                                 BoosterVerticalLineBlast, BoosterMagicWand};
    const auto index = std::size_t(type);
    return index < std::size(BOOSTER_TO_REWARD) ? BOOSTER_TO_REWARD[index] : None;
}

BoosterTypes BoostersSystem::GetBoosterType(ERewardType reward) {
    using enum BoosterTypes;
    for (const BoosterTypes type : {HAMMER, HORIZONTAL_LINE_BLAST, VERTICAL_LINE_BLAST, MAGIC_WAND})
        if (GetRewardType(type) == reward) return type;
    return INVALID;
}

std::string_view BoostersSystem::GetTrackingName(BoosterTypes type) {
    constexpr std::string_view BOOSTER_TRACKING_NAMES[] = {"booster_invalid", "booster_hammer", "booster_glove",
                                                           "booster_drums", "booster_magic_wand"};
    const auto index = std::size_t(type);
    return index < std::size(BOOSTER_TRACKING_NAMES) ? BOOSTER_TRACKING_NAMES[index] : "booster_unknown";
}

}  // namespace Boosters
