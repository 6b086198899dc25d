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

namespace {
// A new kind of booster has its line here.
struct BoosterKind {
    BoosterTypes type;
    ERewardType reward;
    std::string_view trackingName, testersName;
};
constexpr BoosterKind kKinds[] = {
    {BoosterTypes::INVALID, ERewardType::None, "booster_invalid", ""},
    {BoosterTypes::HAMMER, ERewardType::BoosterHammer, "booster_hammer", "Hammer"},
    {BoosterTypes::HORIZONTAL_LINE_BLAST, ERewardType::BoosterHorizontalLineBlast, "booster_glove", "Glove"},
    {BoosterTypes::VERTICAL_LINE_BLAST, ERewardType::BoosterVerticalLineBlast, "booster_drums", "Drums"},
    {BoosterTypes::MAGIC_WAND, ERewardType::BoosterMagicWand, "booster_magic_wand", "MagicWand"}};
static_assert(std::size(kKinds) == std::size(EnumNames<BoosterTypes>::kAll));

const BoosterKind* Find(BoosterTypes type) {
    const auto* kind = std::ranges::find(kKinds, type, &BoosterKind::type);
    return kind == std::end(kKinds) ? nullptr : kind;
}
}  // namespace

ERewardType BoostersSystem::GetRewardType(BoosterTypes type) {
    const BoosterKind* kind = Find(type);
    return kind ? kind->reward : ERewardType::None;
}

BoosterTypes BoostersSystem::GetBoosterType(ERewardType reward) {
    const auto* kind = std::ranges::find(kKinds, reward, &BoosterKind::reward);
    return kind == std::end(kKinds) ? BoosterTypes::INVALID : kind->type;
}

std::string_view BoostersSystem::GetTrackingName(BoosterTypes type) {
    const BoosterKind* kind = Find(type);
    return kind ? kind->trackingName : "booster_unknown";
}

std::string_view BoostersSystem::GetTestersName(BoosterTypes type) {
    const BoosterKind* kind = Find(type);
    return kind ? kind->testersName : "";
}

}  // namespace Boosters
